/*
 * Builds, moves, switches, copies and tears down the tree of objects. An object stands in one row
 * at most: its parent's children or, without a parent, the tops of its scene. Hang changes the row
 * and leaves the active flags to its callers, which settle afterwards. Settle puts the flags right
 * first and tells the components second. Changes to the tree count up SceneTree::version, so that
 * holders of lists can tell when these are out of date.
 */
#include "engine/scene/SceneObject.h"

#include "engine/scene/SceneTree.h"

namespace engine {

// --- making and destroying ---

SceneObject* SceneObject::Make(std::string_view name, SceneObject* parent) {
    auto* made = new SceneObject(name);
    made->Hang(parent, parent ? nullptr : SceneTree::ActiveScene());
    made->Settle();
    return made;
}

// With neither parent nor scene, Settle finds nothing live above it, so it stays inactive with all
// that is hung below it.
SceneObject* SceneObject::MakeTemplate(std::string_view name) { return new SceneObject(name); }

void SceneObject::Dismantle() {
    // Goes first, while the row, the children and the components still stand: a gone object is
    // switched off here together with what lies below it.
    Settle();
    // Copies, as hooks may destroy neighbours.
    for (Component* component : std::vector(components)) DestroyNow(component);
    for (SceneObject* child : std::vector(children)) DestroyNow(child);
    if (auto* row = Row()) std::erase(*row, this);
    scene = nullptr;
    ++SceneTree::version;
}

// --- the tree ---

std::vector<SceneObject*>* SceneObject::Row() const {
    if (parent) return &Parent()->children;
    return scene ? &scene->tops : nullptr;
}

void SceneObject::Hang(SceneObject* to, Scene* in, Keep keep) {
    const bool inWorld = keep == Keep::World;
    // World values are measured under the old parent, as they can't be told once it has changed.
    const Vec3 position = inWorld ? Position() : Vec3(), seen = inWorld ? WorldScale() : Vec3();
    const Quat turn = inWorld ? Rotation() : Quat();
    const Vec2 area = Size();

    if (auto* row = Row()) std::erase(*row, this);
    if (to && to->Gone()) {  // code of a closed window goes on building: what it builds goes with the frame
        to = nullptr, in = nullptr;
        Destroy(this);
    }
    parent = to;
    scene = in;
    if (auto* row = Row()) row->push_back(this);
    ++SceneTree::version;
    Moved();
    Resized();

    if (!inWorld) return;
    const Vec3 above = to ? to->WorldScale() : Vec3::One();
    SetSize(area);
    SetRotation(turn);
    // The world scale is divided by the new parent's: 2 below a parent of 4 becomes 0.5. An axis
    // on which the parent is 0 keeps its local scale, as no value could restore it.
    SetLocalScale({above.x == 0 ? scale.x : seen.x / above.x, above.y == 0 ? scale.y : seen.y / above.y,
                   above.z == 0 ? scale.z : seen.z / above.z});
    SetPosition(position);
}

void SceneObject::SetParent(SceneObject* to, Keep keep) {
    // An object that is already there keeps its place among its siblings. A template has no scene,
    // so a null parent doesn't return here but takes it into the active scene.
    if (to ? to == Parent() : !parent && scene) return;
    // IsUnder counts the object itself, so it can't become its own parent either. A ring would
    // make Root() and Path() run without end.
    if (to && to->IsUnder(this)) return Log::Error("SetParent: " + to->Path() + " lies below " + Path());
    Scene* in = to ? nullptr : Root()->scene ? Root()->scene : SceneTree::ActiveScene();
    Hang(to, in, keep);
    Settle();
}

SceneObject* SceneObject::Child(int place) const {
    return place >= 0 && place < ChildCount() ? children[static_cast<size_t>(place)] : nullptr;
}

int SceneObject::Place() const {
    const auto* row = Row();
    return row ? static_cast<int>(std::find(row->begin(), row->end(), this) - row->begin()) : 0;
}

void SceneObject::SetPlace(int place) {
    auto* row = Row();
    const int now = Place(), to = row ? std::clamp(place, 0, static_cast<int>(row->size()) - 1) : now;
    if (to == now) return;
    // Rotating shifts those in between by one and keeps their order. In A B C D, D to place 1
    // gives A D B C, and A to place 2 gives B C A D.
    const auto at = row->begin();
    if (to < now)
        std::rotate(at + to, at + now, at + now + 1);
    else
        std::rotate(at + now, at + now + 1, at + to + 1);
    ++SceneTree::version;
}

void SceneObject::SetLast() { SetPlace(std::numeric_limits<int>::max()); }

SceneObject* SceneObject::Root() {
    SceneObject* at = this;
    while (at->parent) at = at->Parent();
    return at;
}

bool SceneObject::IsUnder(const SceneObject* other) const {
    for (const SceneObject* at = this; at; at = at->Parent())
        if (at == other) return true;
    return false;
}

std::string SceneObject::Path() const { return parent ? Parent()->Path() + "/" + name : name; }

// Takes one name off the path per level: "A/B" looks for A here and for B below it. Where siblings
// share a name, the next A is tried if the first has no B.
SceneObject* SceneObject::Find(std::string_view path) const {
    const size_t end = path.find('/');
    for (SceneObject* child : children) {
        if (child->name != path.substr(0, end)) continue;
        if (end == std::string_view::npos) return child;
        if (SceneObject* found = child->Find(path.substr(end + 1))) return found;
    }
    return nullptr;
}

SceneObject* SceneObject::FindDeep(std::string_view name) const {
    for (SceneObject* child : children) {
        if (child->name == name) return child;
        if (SceneObject* found = child->FindDeep(name)) return found;
    }
    return nullptr;
}

void SceneObject::Walk(const std::function<bool(SceneObject&)>& visit) {
    if (!visit(*this) || children.empty()) return;
    // A copy is walked, as visit may change the row. It is made after the call for this object, so
    // children added by that call are visited, too.
    for (SceneObject* child : std::vector(children))
        if (!child->Gone()) child->Walk(visit);
}

// --- flags ---

void SceneObject::SetLayer(int to, bool withChildren) {
    layer = std::clamp(to, 0, 31);
    ++SceneTree::version;
    if (withChildren)
        for (SceneObject* child : children) child->SetLayer(to, true);
}

void SceneObject::SetActive(bool on) {
    activeSelf = on;
    Settle();
}

void SceneObject::Settle() {
    SceneObject* self = this;
    Settle(std::span(&self, 1));
}

void SceneObject::Settle(std::span<SceneObject* const> changed) {
    static std::vector<Component*> spare;  // lists that scroll switch objects in every frame
    // Taken out for the time of the call: a hook that switches objects settles again from within,
    // finds the spare list empty and fills one of its own.
    std::vector<Component*> flipped = std::exchange(spare, {});
    for (SceneObject* object : changed) {
        const bool above = object->parent ? object->Parent()->active : object->scene && object->scene->live;
        const bool wanted = above && object->activeSelf && !object->Gone();
        if (wanted != object->active) object->Flip(wanted, flipped);
    }
    for (Component* component : flipped) {
        component->Settle();
        // Read after the component has settled, as its hooks may have switched the owner again.
        if (!component->owner->active) component->whileActive.End();
    }
    flipped.clear();
    spare = std::move(flipped);
}

void SceneObject::Flip(bool on, std::vector<Component*>& flipped) {
    active = on;
    ++SceneTree::version;
    flipped.insert(flipped.end(), components.begin(), components.end());
    // A child whose own flag is off stays off with all below it. Parents come before children in
    // the list, so their components are settled first.
    for (SceneObject* child : children)
        if (child->activeSelf && child->active != on) child->Flip(on, flipped);
}

// --- components ---

Component* SceneObject::Attach(Component* component, const ClassInfo& info) {
    component->owner = this;
    component->info = &info;
    components.push_back(component);
    ++SceneTree::version;
    if (Gone()) Destroy(component);
    component->Settle();
    return component;
}

Component* SceneObject::Add(const ClassInfo& info) {
    Object* made = info.create ? info.create() : nullptr;
    if (auto* component = dynamic_cast<Component*>(made)) return Attach(component, info);
    delete made;
    Log::Error("Not a component that can be made by name: " + info.name);
    return nullptr;
}

// --- copies ---

struct SceneObject::Copies {
    std::unordered_map<const Object*, Object*> all;
    std::vector<std::pair<const Component*, Component*>> components;
};

// Links the copies by hand instead of through Hang and Attach, so that nothing is settled while
// the tree is half built.
SceneObject* SceneObject::CopyTree(Copies& copies) const {
    auto* copy = new SceneObject(name);
    copies.all[this] = copy;
    copy->TakeValues(*this);
    copy->tag = tag, copy->layer = layer, copy->activeSelf = activeSelf;
    for (const Component* component : components) {
        auto* made = component->info->create ? dynamic_cast<Component*>(component->info->create()) : nullptr;
        if (!made) {
            Log::Error("Can't be copied: " + component->info->name + " on " + Path());
            continue;
        }
        made->owner = copy;
        made->info = component->info;
        made->enabled = component->enabled;
        made->idleHooks = component->idleHooks;
        copy->components.push_back(made);
        copies.all[component] = made;
        copies.components.emplace_back(component, made);
    }
    for (const SceneObject* child : children) {
        SceneObject* below = child->CopyTree(copies);
        below->parent = copy;
        copy->children.push_back(below);
    }
    return copy;
}

SceneObject* SceneObject::Copy(SceneObject* to, Keep keep) const {
    Copies copies;
    SceneObject* copy = CopyTree(copies);
    const Remap remap = [&](Object* old) {
        auto found = copies.all.find(old);
        return found == copies.all.end() ? old : found->second;
    };
    // Waits until the whole tree is copied, as a field may refer to an object that comes later in
    // it.
    for (const auto& [from, made] : copies.components)
        if (from->info->copy) from->info->copy(*from, *made, remap);
    // The copy has no parent yet, so its local values are its world values; Hang measures them and
    // converts them for the new parent.
    if (keep == Keep::World) {
        copy->SetLocalPosition(Position());
        copy->SetLocalRotation(Rotation());
        copy->SetLocalScale(WorldScale());
    }
    copy->Hang(to, to ? nullptr : SceneTree::ActiveScene(), keep);
    for (const auto& [from, made] : copies.components)
        detail::RunHook(*made, "OnFieldsSet", [component = made] { component->OnFieldsSet(); });
    copy->Settle();
    return copy;
}

}  // namespace engine
