#pragma once
#include "engine/scene/Component.h"
#include "engine/tween/Tween.h"

namespace Proj_Tavik {

/// A barrier that rises and sinks in turns. It never rises under a car.
class UpDownObstacle : public Component {
public:
    Ref<SceneObject> ring;  // stays on the ground and shows where it comes up
    FIELDS(ring)

    void Init();
    /// One turn: true lowers it.
    void UpDownTween(bool down);

    void OnCreated() override;
    void OnLateUpdate() override;

private:
    bool CarIsAbove() const;
    void MoveTo(float height);
    Vec3 foot;
    float raisedHeight = 0, ringFor = 0;  // the height that the ring was last put right for
    bool raised = true;
    Tween move;
};

}  // namespace Proj_Tavik
