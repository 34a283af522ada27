#include "common/street/ScenePool.h"

namespace CommonGameModule {

Routine ScenePool::Prepare(std::vector<std::string> paths) {
    GameFramework::ResLoadGroup loads;
    std::erase_if(paths, [this](const std::string& path) { return templates.Has(path); });
    for (const std::string& path : paths) loads.AddResLoad(path + ".prefab");
    co_await loads.WaiteComplete();
    for (const std::string& path : paths) {
        auto* info = loads.GetResourcesInfo(path + ".prefab");
        if (info && info->mainObject()) templates.Put(path, info);
    }
}

SceneObject* ScenePool::Place(const std::string& path, const std::string& key, SceneObject* parent) {
    Thing* known = placed.Find(key);
    if (known && (known->path != path || !known->object)) {
        Recycle(key);
        known = nullptr;
    }
    SceneObject* object = known ? known->object.Get() : TakeFree(path);
    if (!object) return Log::Error("LoadScenePrefab is null " + path), nullptr;
    if (!known) placed.Put(key, {path, object});
    object->SetParent(parent, Keep::Local);
    object->SetLocalPosition({});
    object->SetActive(true);
    return object;
}

SceneObject* ScenePool::TakeFree(const std::string& path) {
    auto& waiting = free[path];
    while (!waiting.empty()) {
        const Ref<SceneObject> last = waiting.back();
        waiting.pop_back();
        if (last) return last.Get();
    }
    const auto* loaded = templates.Find(path);
    SceneObject* copy = loaded && *loaded ? (*loaded)->Instantiate() : nullptr;
    if (copy) ++made;
    return copy;
}

SceneObject* ScenePool::Placed(const std::string& key) const {
    const Thing* thing = placed.Find(key);
    return thing ? thing->object.Get() : nullptr;
}

void ScenePool::SetFree(const Thing& thing) {
    if (!thing.object) return;
    thing.object->SetActive(false);
    thing.object->SetParent(waitingRoom.Get(), Keep::Local);
    free[thing.path].push_back(thing.object);
}

void ScenePool::Recycle(const std::string& key) {
    if (const Thing* thing = placed.Find(key)) SetFree(Thing(*thing));
    placed.Remove(key);
}

/// The last first, so that an equal board gets its things in the same order.
void ScenePool::RecycleAll() {
    for (size_t i = placed.Count(); i-- > 0;) SetFree(placed.Nth(i).second);
    placed.Clear();
}

}  // namespace CommonGameModule
