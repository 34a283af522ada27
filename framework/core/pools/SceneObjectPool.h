#pragma once
#include "engine/scene/SceneObject.h"

namespace engine {
class Template;
}

namespace GameFramework {

/// Copies of built-in templates for reuse, by name. A copy that was destroyed meanwhile is forgotten.
class SceneObjectPool : public Object {
public:
    static SceneObjectPool& GetInstance();
    static void Drop() { DestroyNow(std::exchange(instance, nullptr)); }

    /// Switched on, at that place. The template is `path` directly followed by `objName`; null, with an error line,
    /// when there is none.
    SceneObject* GetObj(const std::string& objName, Vec3 position, const std::string& path);
    void RecycleObj(SceneObject* object);

private:
    std::unordered_map<std::string, std::deque<Ref<SceneObject>>> parked;
    std::unordered_map<std::string, Ref<Template>> templates;
    static inline Ref<SceneObjectPool> instance;
};

}  // namespace GameFramework
