#pragma once
#include "shell/widgets/AsyncPrefabAssetPool.h"

namespace Resource {

/// Shows the template that it is pointed at, as soon as it is loaded.
class AsyncGameObject : public Component, public IAsyncObj {
public:
    /// `shown` gets the next copy that is shown; for the path that is shown already, that is one after a change.
    void Setup(const std::string& path, Delegate<SceneObject*> shown) override;
    void Setup(const std::string& path);
    /// Doesn't stop a load that is under way.
    void Recycle() override;
    void OnEnabled() override;

private:
    void Load();

    std::string path;  // lower case
    Delegate<SceneObject*> shown;
    Ref<SceneObject> copy;
    RoutineHandle waiting;
};

}  // namespace Resource
