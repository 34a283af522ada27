#pragma once
#include "engine/paths/PathFollower.h"
#include "engine/scene/Component.h"
#include "engine/world/BoxWorld.h"
#include "games/parking/data/LevelRows.h"

namespace engine {
class BodySprings;
class BoxCollider;
}

namespace Proj_Tavik {

class CarLook;
class NPCControl;
class SceneEffLoader;

/// A car on the board. Dragged, it drives its lane until something is in the way, or out to the road; there its
/// `PathFollower` takes over and this component is switched off.
class PlayerControl : public Component {
public:
    // set in the template
    Ref<SceneObject> carModel;  // what is seen; its own size, whatever the car's footprint
    int carMatNum = 0;          // its colour; 0: each car of a board has another one
    bool isBus = false;
    FIELDS(carModel, carMatNum, isBus)

    // set by who places it, before `OnCreate`
    int carId = 0;
    bool Horizontal = false;   // its lane runs along x
    bool MoveReverse = false;  // it looks the other way
    void OnCreate(const SceneModelConfig& config);
    const SceneModelConfig* modelConfig = nullptr;

    // --- driving ---
    bool IsSwipe = false;  // it drives its lane
    int moveDir = 0;       // 1 forward, -1 back
    /// Touched: the next drag counts.
    void On_SwipeStart();
    /// Pixels since the touch. The first drag that is long enough decides.
    void On_Swipe(float dx, float dy);
    void On_Swipe(int direction);
    /// Each frame of a level that isn't paused.
    void Step(float delta);
    /// It has come to the edge of the road and looks whether that is free.
    void OnLeftCenterArea();
    void OnEnterRoadWithAstar();
    /// Off the board or the board is cleared.
    void OnUnRegister();
    bool FollowsPath() const { return AIMove && AIMove->EnabledSelf(); }  // also while the board is hidden
    bool InMotion() const;  // also while it waits for others, or an item takes it away

    // --- bumps ---
    /// Another car has run into this one, in that direction: it leans or nods, and settles again.
    void BeHit(Vec3 push);
    void SetCollisionLimitCar(int count);
    void SetNoneCollisionLimit() { isCollisionLimitCar = false; }
    bool isCollisionLimitCar = false;
    int collisionCount = 0;
    int collisionCarId = 0;

    // --- the item that takes a car away ---
    void OnShortCar();

    Ref<PathFollower> AIMove;
    Ref<BoxCollider> boxCollider;
    Ref<BodySprings> springs;
    Ref<CarLook> look;
    Ref<SceneEffLoader> sceneEffLoader;
    float CarHalfLenth() const;
    float CarHalfWidth() const;

    static inline float sensitive = 2.5f;  // pixels
    float moveSpeed = 10;

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override { IsSwipe = false; }

private:
    /// What stands in the way, and how far from the bumper.
    struct Ahead {
        BoxHit hit;
        float room = 0;
    };
    static constexpr float Corner = 0.9f;  // from its middle to just inside its sides
    Vec3 DriveWay() const;
    Vec3 Eye() const;  // from where it feels its way
    Ahead LookAhead(float step) const;
    bool IsFollowedWithin(float distance) const;  // by a car or a wall, seen against its way
    void Start(int direction);
    void Drive(float delta);
    void Meet(const BoxHit& hit);
    bool WaitsFor(const PlayerControl& other) const;
    void Bump(const BoxHit& hit);
    void ReduceCollisionCount();
    void StopMove();
    void Wait(float seconds);
    void LookAlongRoad();
    bool RoadIsTaken() const;
    void PlayLightBumpFeedback();
    void FlyAwayFromNpc(NPCControl& person);
    void OnPathTargetReached();
    void StopEffects();
    void ResetOrientation();

    bool swipeArmed = false, trailShown = false, roadBlockedFeedbackShown = false;
    float speed = 0;      // it starts briskly, but not at once
    float waitLeft = 0;   // seconds until it goes on
    int waits = 0;        // one after the other, for somebody who drives
    int roadAttempt = 0;  // looks along the road; 0: it isn't at the road
    int roadSoundId = 0;
    Vec3 footprint;  // its scale on the board
    mutable float halfLength = -1, halfWidth = -1;
};

}  // namespace Proj_Tavik
