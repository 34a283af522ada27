#pragma once
#include "shell/widgets/AsyncPrefabAssetPool.h"

namespace Resource {

/// Shows its template while it is on: mostly an effect on a screen.
class AsyncEffectNode : public Component, public IAsyncObj {
public:
    bool KeepOriTransProp = true;  // the copy stands as the next three say
    Vec3 OriLocalPos, OriLocalRotation, OriLocalScale;
    std::string LoadPath;
    bool IsRelativeOrder = false;  // its particles are drawn above the canvas, one order after the other
    FIELDS(KeepOriTransProp, OriLocalPos, OriLocalRotation, OriLocalScale, LoadPath, IsRelativeOrder)

    void Setup(const std::string& path, Delegate<SceneObject*> shown) override;
    void Recycle() override;
    void OnEnabled() override;
    void OnDisabled() override { Recycle(); }

private:
    void Sort(SceneObject& shown) const;

    Ref<SceneObject> holder, copy;
    Delegate<SceneObject*> shown;
    RoutineHandle waiting;
};

}  // namespace Resource
