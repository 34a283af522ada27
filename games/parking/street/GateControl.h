#pragma once
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"
#include "engine/world/BoxCollider.h"

namespace Proj_Tavik {

/// The barrier at the way out: it opens for a car and shuts two seconds after the last one.
class GateControl : public Component, public BoxEnterHandler {
public:
    Ref<SceneObject> TransitionObject;  // the arm; it lies across the road when it isn't turned
    Ref<SceneObject> greenLamp;         // over the yellow one, while it is open
    float openAngle = 80;
    Ref<MeshRenderer> Prop_Barrier01, Prop_Roadcone02;
    FIELDS(TransitionObject, greenLamp, openAngle, Prop_Barrier01, Prop_Roadcone02)

    /// Shut, for a new board.
    void ResetState();
    void OnChangeZhaMenSkin(const std::string& name);

    void OnBoxEnter(BoxCollider& other) override;
    void OnUpdate() override;

private:
    void TurnArm(bool open);
    void Wear(Material* material);  // null: what it had at first
    Routine PlayOpenFeedback();
    std::string currentSkinName;
    std::optional<std::vector<Ref<Material>>> ownBarrier, ownRoadcone;
    bool armOpen = false;
    float closeCountdown = 2;
    Tween turn;
};

/// Just behind the gate: here a car has left.
class GateEndPoint : public Component, public BoxEnterHandler {
public:
    void OnBoxEnter(BoxCollider& other) override;
};

}  // namespace Proj_Tavik
