/*
 * Keeps the scenes, calls the components' hooks frame by frame and completes scene loads. A
 * component that enters gets a slot in the lists of the hooks it uses; leaving empties the slot,
 * and the next walk closes the gaps. Loads wait in a queue until a later frame, when the source
 * builds the objects into a scene that isn't live yet; they are settled once all of them stand.
 * The first scene holds what is kept, and loading and unloading leave it alone.
 */
#include "engine/scene/SceneTree.h"

#include "engine/scene/SceneEvents.h"
#include "engine/scene/Scenes.h"

namespace engine {

namespace {

struct PendingLoad {
    std::string name;
    SceneMode mode;
    Delegate<bool> loaded;
    int64_t askedIn;
    // Set by a later single load. The request stays in the queue, as its caller still gets an
    // answer: false.
    bool replaced = false;
};

struct State {
    std::vector<std::unique_ptr<Scene>> scenes;  // the first holds what is always kept
    Scene* active = nullptr;
    std::vector<PendingLoad> loads;
    Scenes::Source source;
    double loadedAt = 0;
    std::array<std::vector<Component*>, 4> hooks;  // a component that left is null until the next walk
};

State& All() {
    static auto& state = *new State;
    return state;
}

Scene* AddScene(std::string_view name, bool live) {
    auto& scenes = All().scenes;
    // Each scene is allocated by itself, so pointers to it hold when the list grows.
    scenes.push_back(std::make_unique<Scene>(Scene{std::string(name), {}, live}));
    return scenes.back().get();
}

// Has to be called before any other scene is added, since it takes whichever stands first.
Scene* KeptScene() { return All().scenes.empty() ? AddScene("", true) : All().scenes.front().get(); }

void DestroyTops(Scene& scene) {
    // Each top erases itself from the row as it goes, so a copy is walked.
    for (SceneObject* top : std::vector(scene.tops)) DestroyNow(top);
}

void DropEmptyScenes() {
    std::erase_if(All().scenes, [](const auto& scene) {
        return scene->tops.empty() && scene.get() != KeptScene() && scene.get() != All().active;
    });
}

}  // namespace

uint64_t SceneTree::version = 0;

// --- hooks of a frame ---

void SceneTree::Enter(Component& component) {
    // A component that has had its first frame isn't entered for it again. Slots it already has
    // are kept, so entering twice changes nothing.
    for (int hook = component.begun ? Fixed : First; hook < HookCount; ++hook) {
        if (component.idleHooks & (1 << hook) || component.places[static_cast<size_t>(hook)] >= 0) continue;
        auto& list = All().hooks[static_cast<size_t>(hook)];
        component.places[static_cast<size_t>(hook)] = static_cast<int>(list.size());
        list.push_back(&component);
    }
}

void SceneTree::LeaveHook(Component& component, Hook hook) {
    int& place = component.places[hook];
    // Emptied and not erased: a walk may be under way, and the places of those behind would be off
    // by one.
    if (place >= 0) All().hooks[hook][static_cast<size_t>(place)] = nullptr;
    place = -1;
}

void SceneTree::Leave(Component& component) {
    for (int hook = First; hook < HookCount; ++hook) LeaveHook(component, static_cast<Hook>(hook));
}

void SceneTree::StepHook(Hook hook, void (Component::*call)(), const char* name) {
    auto& list = All().hooks[hook];
    // Components that enter during the walk are appended and wait for the next one. The list may
    // move in memory then, so it is read by index.
    const size_t end = list.size();
    for (size_t i = 0; i < end; ++i) {
        Component* component = list[i];
        if (!component || !component->begun) continue;
        detail::RunHook(*component, name, [&] { (component->*call)(); });
        if (component->idleHooks & (1 << hook)) LeaveHook(*component, hook);
    }
    // Closes the gaps and keeps the order: A, null, B becomes A, B, and the place of B goes from 2
    // to 1.
    size_t kept = 0;
    for (Component* component : list) {
        if (!component) continue;
        component->places[hook] = static_cast<int>(kept);
        list[kept++] = component;
    }
    list.resize(kept);
}

void SceneTree::StepFirstFrames() {
    auto& list = All().hooks[First];
    for (size_t i = 0; i < list.size(); ++i) {
        Component* component = list[i];
        if (!component) continue;
        // Slot and flag are put right before the call, so a component that is switched off and on
        // inside its hook doesn't enter for a second first frame.
        LeaveHook(*component, First);
        component->begun = true;
        detail::RunHook(*component, "OnFirstFrame", [component] { component->OnFirstFrame(); });
    }
    list.clear();
}

void SceneTree::StepFixed() { StepHook(Fixed, &Component::OnFixedStep, "OnFixedStep"); }
void SceneTree::StepUpdates() { StepHook(Update, &Component::OnUpdate, "OnUpdate"); }
void SceneTree::StepLateUpdates() { StepHook(Late, &Component::OnLateUpdate, "OnLateUpdate"); }

void detail::LogHookFailure(const Component& component, const char* name) {
    const SceneObject* owner = component.Owner();
    LogCurrentException(ClassNameOf(component) + "." + name + (owner ? " (" + owner->Path() + ")" : ""));
}

// --- the app ---

void SceneTree::TellAll(const char* name, const std::function<void(Component&)>& call) {
    for (Component* component : Scenes::FindComponents<Component>())
        if (component->created && !component->Gone()) detail::RunHook(*component, name, [&] { call(*component); });
}

void SceneTree::TellFocus(bool focused) {
    TellAll("OnAppFocus", [focused](Component& component) { component.OnAppFocus(focused); });
}
void SceneTree::TellPause(bool paused) {
    TellAll("OnAppPause", [paused](Component& component) { component.OnAppPause(paused); });
}
void SceneTree::TellQuit() {
    TellAll("OnAppQuit", [](Component& component) { component.OnAppQuit(); });
}

// --- scenes ---

Scene* SceneTree::ActiveScene() {
    if (!All().active) {
        KeptScene();  // comes first
        All().active = AddScene("", true);
    }
    return All().active;
}

void SceneTree::StepLoads() {
    auto answer = [](const PendingLoad& load, bool worked) {
        Guarded("scene " + load.name, [&] { load.loaded(worked); });
    };
    if (All().loads.empty()) return;
    std::vector<PendingLoad> due;
    // The queue is emptied first, so what is asked for by the hooks below lands in a new one. A
    // load asked for in frame 10 is due from frame 11 on.
    for (PendingLoad& load : std::exchange(All().loads, {}))
        (load.askedIn < Clock::I().frame ? due : All().loads).push_back(std::move(load));

    for (const PendingLoad& load : due) {
        if (load.replaced) {
            answer(load, false);
            continue;
        }
        Scene* before = ActiveScene();
        // Active at once, so that what the source makes without a parent lands in it; not live, so
        // that it stays inactive.
        Scene* scene = All().active = AddScene(load.name, false);
        bool exists = false;
        Guarded("scene " + load.name, [&] { exists = All().source && All().source(load.name); });
        if (!exists) {
            Log::Error("No such scene: " + load.name);
            DestroyTops(*scene);
            // Comes before the dropping, which spares the active scene.
            All().active = before;
            DropEmptyScenes();
            answer(load, false);
            continue;
        }
        if (load.mode == SceneMode::Additive) {
            All().active = before;
        } else {
            // The old scenes go after the new one is built, so a missing scene can leave them
            // standing. Hooks may add scenes meanwhile, so the size is read anew.
            for (size_t i = 1; i < All().scenes.size(); ++i)
                if (All().scenes[i].get() != scene) DestroyTops(*All().scenes[i]);
            DropEmptyScenes();
            All().loadedAt = Clock::I().time;
        }
        scene->live = true;
        SceneObject::Settle(std::vector(scene->tops));
        answer(load, true);
        SceneEvents::loaded(load.name);
    }
}

void Scenes::Load(std::string_view name, SceneMode mode, Delegate<bool> loaded) {
    // Marks waiting additive loads, too. Loads that StepLoads has already taken out of the queue
    // are no longer reached.
    if (mode == SceneMode::Single)
        for (PendingLoad& load : All().loads) load.replaced = true;
    All().loads.push_back({std::string(name), mode, std::move(loaded), Clock::I().frame});
}

int SceneTree::Count() {
    return static_cast<int>(std::count_if(All().scenes.begin(), All().scenes.end(),
                                          [](const auto& scene) { return !scene->name.empty(); }));
}
double SceneTree::LoadedAt() { return All().loadedAt; }

const std::string& Scenes::ActiveName() { return SceneTree::ActiveScene()->name; }

void Scenes::Unload(std::string_view name) {
    for (size_t i = 1; i < All().scenes.size(); ++i) {
        Scene* scene = All().scenes[i].get();
        if (scene->name != name) continue;
        for (SceneObject* top : scene->tops) Destroy(top);
        if (scene != All().active) return;
        All().active = nullptr;  // what is made from now on goes to another scene that stays
        // The last of the other scenes that has objects becomes active. If there is none,
        // ActiveScene makes a new one when asked.
        for (size_t other = 1; other < All().scenes.size(); ++other)
            if (other != i && !All().scenes[other]->tops.empty()) All().active = All().scenes[other].get();
        return;
    }
    Log::Warning("Not loaded, so not unloaded: scene " + std::string(name));
}

void Scenes::KeepAlways(SceneObject* object) {
    if (!object || object->Gone()) return;
    object->Hang(nullptr, KeptScene(), Keep::World);
    object->Settle();
}

uint64_t Scenes::Version() { return SceneTree::version; }

void Scenes::SetSource(Source source) { All().source = std::move(source); }

void Scenes::Clear() {
    State& state = All();
    // Waiting loads are dropped without an answer.
    state.loads.clear();
    for (size_t i = 0; i < state.scenes.size(); ++i) DestroyTops(*state.scenes[i]);
    // The scene is about to be freed, so it is cleared in the object first: Row() must not reach
    // it when the object goes later.
    for (const auto& scene : state.scenes)
        for (SceneObject* late : scene->tops) late->scene = nullptr, Destroy(late);  // made by the hooks of others
    state.scenes.clear();
    state.active = nullptr;
}

// --- search ---

std::vector<SceneObject*> Scenes::Tops() {
    std::vector<SceneObject*> tops;
    for (const auto& scene : All().scenes)
        if (scene->live) tops.insert(tops.end(), scene->tops.begin(), scene->tops.end());
    return tops;
}

namespace {
/// Depth first through what is active.
template <class F>
SceneObject* FirstActive(const std::vector<SceneObject*>& row, F&& fits) {
    // What lies below an inactive object is inactive, too, so the branch is skipped whole.
    for (SceneObject* object : row) {
        if (!object->Active()) continue;
        if (SceneObject* found = fits(*object)) return found;
        if (SceneObject* found = FirstActive(object->Children(), fits)) return found;
    }
    return nullptr;
}
}  // namespace

// The first name of the path may stand at any depth, and a leading slash doesn't tie it to the
// top. Looking below an object also turns up inactive ones; then the search goes on with the next
// object that has the first name.
SceneObject* Scenes::Find(std::string_view path) {
    if (path.starts_with('/')) path.remove_prefix(1);
    const size_t slash = path.find('/');
    return FirstActive(Tops(), [&](SceneObject& object) -> SceneObject* {
        if (object.Name() != path.substr(0, slash)) return nullptr;
        if (slash == std::string_view::npos) return &object;
        SceneObject* found = object.Find(path.substr(slash + 1));
        return found && found->Active() ? found : nullptr;
    });
}

SceneObject* Scenes::FindTagged(std::string_view tag) {
    return FirstActive(Tops(), [&](SceneObject& object) { return object.Tag() == tag ? &object : nullptr; });
}

}  // namespace engine
