/*
 * Hands out scene objects by name and takes them back. GetObj first looks among the parked copies
 * and only then makes one from a template, which is loaded once and kept; RecycleObj switches a
 * copy off and parks it for the next request of the same name.
 */
#include "framework/core/pools/SceneObjectPool.h"

#include "engine/assets/Assets.h"

namespace GameFramework {

SceneObjectPool& SceneObjectPool::GetInstance() {
    if (!instance) instance = New<SceneObjectPool>();
    return *instance;
}

SceneObject* SceneObjectPool::GetObj(const std::string& objName, Vec3 position, const std::string& path) {
    SceneObject* object = nullptr;
    // The pop runs after each look, so destroyed copies are thrown away and the live one found
    // leaves the queue with them.
    for (auto& free = parked[objName]; !object && !free.empty(); free.pop_front()) object = free.front().Get();
    if (!object) {
        Ref<Template>& source = templates[objName];
        if (!source) source = BuiltIn::Load<Template>(path + objName);
        if (!source) {
            Log::Error("没有内置模板：" + path + objName);
            return nullptr;
        }
        object = source->Make();
        // RecycleObj files a copy under its own name, so this name must equal the key used here.
        object->SetName(objName);
        object->SetRotation({});
    }
    object->SetPosition(position);
    object->SetActive(true);
    return object;
}

void SceneObjectPool::RecycleObj(SceneObject* object) {
    object->SetActive(false);
    parked[object->Name()].push_back(object);
}

}  // namespace GameFramework
