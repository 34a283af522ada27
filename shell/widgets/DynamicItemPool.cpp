#include "shell/widgets/DynamicItemPool.h"

#include "engine/scene/Scenes.h"
#include "framework/tools/CLog.h"

void DynamicItemPool::OnInit() {
    if (poolRoot) return;
    poolRoot = SceneObject::Make("Pool");
    Scenes::KeepAlways(poolRoot.Get());
    poolRoot->SetActive(false);
}

void DynamicItemPool::OnDispose() {
    Destroy(poolRoot);
    Drop();
}

void DynamicItemPool::CreatePool(SceneObject* itemTemplate, int count) {
    if (!itemTemplate) {
        CLog::Error("prefab 加载错误，请检查");
        return;
    }
    const auto [place, isNew] = freeObjects.try_emplace(itemTemplate->Id());
    if (!isNew || !poolRoot) return;
    for (int i = 0; i < count; ++i) place->second.push_back(itemTemplate->Copy(poolRoot.Get()));
}

SceneObject* DynamicItemPool::Spawn(SceneObject* itemTemplate, SceneObject* parent, Vec3 localPosition, Vec3 localScale,
                                    Quat localRotation) {
    SceneObject* object = nullptr;
    const auto pool = freeObjects.find(itemTemplate->Id());
    if (pool != freeObjects.end())
        while (!object && !pool->second.empty()) {
            object = pool->second.front().Get();  // null where its scene took it along
            pool->second.erase(pool->second.begin());
        }
    if (object)
        object->SetParent(parent, Keep::Local);
    else
        object = itemTemplate->Copy(parent);
    if (pool != freeObjects.end()) templateOf[object->Id()] = itemTemplate->Id();
    object->SetLocalPosition(localPosition);
    object->SetLocalScale(localScale);
    object->SetLocalRotation(localRotation);
    object->SetActive(true);
    return object;
}

void DynamicItemPool::Recycle(SceneObject* object) {
    if (!poolRoot || !object) return;
    const auto known = templateOf.find(object->Id());
    if (known == templateOf.end()) {
        CLog::Warning("没回收物体，请检查代码" + object->Name());
        Destroy(object);
        return;
    }
    freeObjects[known->second].push_back(object);
    templateOf.erase(known);
    object->SetParent(poolRoot.Get(), Keep::Local);
    object->SetActive(false);
}
