#include "games/packing/helpers/PoolControl.h"

#include "engine/scene/Scenes.h"
#include "framework/tools/CLog.h"

namespace Proj_Sarn {

void PoolControl::OnInit() {
    poolRoot = SceneObject::Make("Pool");
    Scenes::KeepAlways(poolRoot.Get());
    poolRoot->SetActive(false);
}

void PoolControl::OnDispose() {
    Destroy(poolRoot.Get());
    Drop();
}

void PoolControl::CreatePool(SceneObject* itemTemplate, int preload) {
    if (!itemTemplate) return CLog::Error("prefab 加载错误，请检查");
    if (idleByTemplate.contains(itemTemplate->Id())) return;
    auto& idle = idleByTemplate[itemTemplate->Id()];
    for (int i = 0; i < preload && poolRoot; ++i) {
        SceneObject* copy = itemTemplate->Copy(poolRoot.Get());  // nothing below the root wakes up
        copy->SetActive(false);
        idle.emplace_back(copy);
    }
}

SceneObject* PoolControl::Spawn(SceneObject* itemTemplate, SceneObject* parent, Vec3 position, Vec3 scale,
                                Quat rotation) {
    if (!itemTemplate) return nullptr;
    const auto pool = idleByTemplate.find(itemTemplate->Id());
    Ref<SceneObject> taken;
    while (!taken && pool != idleByTemplate.end() && !pool->second.empty()) {
        taken = pool->second.front();
        pool->second.pop_front();
    }
    SceneObject* instance = taken ? taken.Get() : itemTemplate->Copy(parent);
    instance->SetParent(parent, Keep::Local);
    instance->SetLocalPosition(position);
    instance->SetLocalScale(scale);
    instance->SetLocalRotation(rotation);
    instance->SetActive(true);
    if (pool != idleByTemplate.end()) templateOfSpawned[instance->Id()] = itemTemplate->Id();
    return instance;
}

SceneObject* PoolControl::Take(SceneObject* itemTemplate, SceneObject* parent) {
    CreatePool(itemTemplate);
    return Spawn(itemTemplate, parent);
}

void PoolControl::Recycle(SceneObject* instance) {
    if (!instance || !poolRoot) return;
    const auto spawned = templateOfSpawned.find(instance->Id());
    if (spawned == templateOfSpawned.end()) {
        CLog::Warning("没回收物体，请检查代码" + instance->Name());
        return Destroy(instance);
    }
    idleByTemplate[spawned->second].emplace_back(instance);
    templateOfSpawned.erase(spawned);
    instance->SetParent(poolRoot.Get(), Keep::Local);
    instance->SetActive(false);
}

}  // namespace Proj_Sarn
