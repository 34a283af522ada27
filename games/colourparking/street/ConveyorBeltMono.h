#pragma once
#include <deque>

#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Pelk {

class PlayerControl;

/// A belt on which cars ride past, one every few seconds, again and again, until they are tapped.
class ConveyorBeltMono : public Component {
public:
    /// For each board.
    void Init();
    /// The car waits out of sight for its turn.
    void EnterConveyorWaitQueue(PlayerControl& car);

    /// Also while nobody is there to tap a car.
    bool IsPause() const { return isPause || Input::Idle() > 30; }
    void PauseMoving() { isPause = true; }
    void StartMoving() { isPause = false; }
    float MoveSpeed() const;
    Vec3 CarStartPos() const { return carStartPoint->Position(); }
    Vec3 CarTargetPos() const { return carTargetPoint->Position(); }

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

private:
    void OnUpdateConveyor(const Args& args) { isPause = args[0].As<bool>(); }
    std::deque<Ref<PlayerControl>> waitQueue;
    std::vector<Ref<SceneObject>> beltParts;
    Ref<SceneObject> carStartPoint, carTargetPoint;
    bool isPause = false;
    float generateTimer = 0;
};

}  // namespace Proj_Pelk
