#pragma once
#include "engine/draw/WorldParticles.h"
#include "engine/paths/PathFollower.h"
#include "engine/tween/Tween.h"
#include "engine/world/BoxWorld.h"
#include "games/colourparking/data/LevelRows.h"

namespace Proj_Pelk {

class CarLook;
class ConveyorBeltMono;
class ParkingMono;
class WaitCarPerson;

/// A car of a level. Tapped, it drives straight on; if nothing stands in its way, the road takes it to a free spot.
/// People of its colour get in, and with the last of them it drives off.
class PlayerControl : public Component {
public:
    /// Each step of its life, in this order; a bump leads back.
    enum class Where : int { Held, Standing, Riding, Driving, ToSpot, Parked, ToExit, Gone };

    // set in the template
    Ref<CarLook> look;
    Ref<WorldParticles> smoke;
    FIELDS(look, smoke)

    // --- set by who builds the board ---
    int carId = 0;
    int carColorId = 1;
    bool showColor = true;  // else it is grey
    const SceneModelConfig* modelConfig = nullptr;
    Vec3 originPos;        // where a bump sends it back to, against its parent
    float boardScale = 1;  // while it stands on the board; on the road all are of one size
    void OnCreate(const SceneModelConfig& model, int id, int colour, bool showColour, ConveyorBeltMono* belt = nullptr);

    // --- driving ---
    Where where = Where::Held;
    bool IsSwipe() const { return where == Where::Driving; }
    /// Not yet on the road: a tap may send it off.
    bool StayInParkingArea() const { return Idles() || IsSwipe(); }
    /// On the board, and free for a tap.
    bool Idles() const { return where == Where::Standing || where == Where::Riding; }
    /// Has none yet, and none is kept for it.
    bool NeedsSpot() const { return where < Where::ToSpot && !spot; }
    bool IsLeaving() const { return where == Where::ToExit; }
    /// Armed, the next `On_Swipe` or `On_Running` counts.
    void On_SwipeStart() { armed = true; }
    void On_Swipe();
    /// Straight to the exit, without a spot.
    void On_Running();
    /// A part of a frame, of a level that isn't paused.
    void Step(float delta);
    /// Whether it would get to the road now. Cars that drive don't count.
    bool CheckWhetherMoveToRoad() const;
    /// It has come to the road.
    void OnRoad();
    /// Another car has run into this one, in that direction.
    void BeHit(Vec3 push);

    // --- port, belt and UFO ---
    /// So far; a tap may come meanwhile.
    void RollOut(Vec3 way);
    void RideBelt() { where = Where::Riding; }
    bool RidesBelt() const { return static_cast<bool>(belt); }
    void EnterVipParking(ParkingMono& spot);
    /// Gives a reserved spot back.
    void LeaveParking();

    // --- people ---
    /// A seat for one more; he asks for its place by the number.
    int TakeSeat(WaitCarPerson& person);
    SceneObject* Seat(int place) const;
    /// Of his seat, also while the model is on its way.
    Vec3 SeatPosition(int place) const;
    void SeatInCar();
    int FreeSeats() const { return modelConfig ? modelConfig->seatCount - static_cast<int>(passengers.size()) : 0; }
    bool EverybodySits() const { return seated == static_cast<int>(passengers.size()); }
    bool CheckAllPersonInCar() const { return FreeSeats() < 1 && EverybodySits(); }
    /// It is full and drives off, as soon as the cars that were full before it are away.
    void StartFindRoadToTarget();
    int ArriveParkingOrder = 0;

    // --- looks ---
    void ShowCarColor();
    void SetColour(int colour);
    float CarHalfLenth() const;

    /// It is off the board, or the board is cleared.
    void OnUnRegister();

    void OnCreated() override;
    void OnUpdate() override;

private:
    /// Along two lines beside its middle.
    std::array<BoxHit, 2> LookAhead(float far, Triggers triggers = Triggers::Hit) const;
    void Drive(float delta);
    void Ride(float delta);
    bool MustStopFor(const BoxHit& hit);
    void Bump();
    void BounceBack();
    void Refuse();
    bool ReserveSpot();
    void OnTargetReached();
    void Park();
    Routine LeaveWhenItsTurn();
    Routine LeapOntoRoad();
    void PlayMoveSound();
    void StopMoveSound();

    Ref<PathFollower> follower;
    Ref<BoxCollider> box;
    Ref<ConveyorBeltMono> belt;
    Ref<ParkingMono> spot;
    std::vector<Ref<WaitCarPerson>> passengers;
    int seated = 0;
    float speed = 0;
    bool armed = false;
    int moveSound = 0;
    Tween motion;  // bounces and the like; ends when it drives
    Tween headShake;
    RoutineHandle leaving;
};

}  // namespace Proj_Pelk
