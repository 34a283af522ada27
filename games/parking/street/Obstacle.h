#pragma once
#include "engine/anim/ClipPlayer.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Component.h"

namespace Proj_Tavik {

/// What stands in the way for good. Its first child is what is seen; that one moves when a car runs into it.
class Obstacle : public Component {
public:
    void Init();
    /// `horizontal`: the car came along x; `positive`: toward larger x or z.
    void BeHitTween(bool horizontal, bool positive);
    SceneObject* Model() const { return model.Get(); }

    void OnCreated() override;

private:
    Ref<SceneObject> model;
    Ref<ClipPlayer> clips;
};

/// Walls in the looks of the scenery in use, which each new board is told.
class ObstacleSkinMono : public Component {
public:
    Ref<MeshRenderer> target;
    std::vector<Ref<Mesh>> meshList;  // by a skin's `meshID`
    FIELDS(target, meshList)

    void OnEnabled() override;
    void OnDisabled() override;

private:
    void OnEnvSkinChanged(const Args& args);
    int currentMeshId = 0;
    int wantedSkin = 0;
    OrderedMap<int, Ref<Material>> materials;  // by skin
    std::optional<std::vector<Ref<Material>>> own;
};

}  // namespace Proj_Tavik
