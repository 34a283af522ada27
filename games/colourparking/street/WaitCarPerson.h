#pragma once
#include "engine/anim/ClipPlayer.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Pelk {

class PlayerControl;

enum class PersonState : int { Wait, Move, MoveToCar, Seat };

/// Somebody who waits for a car of his colour. He stands in the line; once he is the first and such a car has a seat,
/// he runs to it and hops in.
class WaitCarPerson : public Component {
public:
    int colorId = 0;
    PersonState personState = PersonState::Wait;
    bool behind = false;  // they stand in twos

    /// Whoever was used before is somebody else now.
    void InitData(int colour);
    /// To his place in the line, round the corner where that lies between.
    void WalkTo(Vec3 stand, Vec3 corner);
    /// To a seat of that car, which has one.
    void Board(PlayerControl& chosen);

    /// The colour that is seen; his own stays.
    void ApplyColor(int colour);
    /// Of a lost level.
    void LookSad();
    void Recycle();

    void OnUpdate() override;

private:
    void ChangeState(PersonState next);
    void Wait();
    void Walk(float delta);
    void RunToCar(float delta);
    void SitDown();
    Routine LeaveWhenFull(Ref<PlayerControl> full);
    /// What is left of the way after it; below 0 when he isn't there yet.
    float GoTowards(Vec3 target, float way);
    void SetAnimator(const char* flag);

    Vec3 standPos, turningPos;
    bool turns = false;  // the corner comes first
    Ref<PlayerControl> car;
    int seat = -1;
    bool onKerb = false;  // the last bit is a jump
    float jumped = 0;
    Vec3 jumpFrom;
    Ref<ClipStates> figure;
    std::string flag;
};

}  // namespace Proj_Pelk
