#include "games/colourparking/street/WaitCarPerson.h"

#include "framework/data/effects/EffectModule.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/street/ColourMark.h"
#include "games/colourparking/street/Paint.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"
#include "games/colourparking/toolkit/AudioMediator.h"

namespace Proj_Pelk {

namespace {

constexpr float KerbZ = 9.3f;  // along the noses of the cars
constexpr float JumpSeconds = 0.16f, JumpHeight = 1.6f;
constexpr float SeatedScale = 0.47f;  // in a seat; the last jump takes him there
constexpr float JumpedScale = 0.5f;
constexpr int FullEffect = 4;

WaitCarPensonGenerate& Line() { return *WaitCarPensonGenerate::Instance(); }

}  // namespace

// --- coming ---

void WaitCarPerson::InitData(int colour) {
    if (!figure) figure = Owner()->GetBelow<ClipStates>(true);
    colorId = colour;
    car = nullptr, seat = -1;
    Owner()->SetLocalScale(1);
    ChangeState(PersonState::Wait);
    ApplyColor(colour);
}

void WaitCarPerson::WalkTo(Vec3 stand, Vec3 corner) {
    constexpr float beside = 0.5f;
    standPos = stand, turningPos = corner;
    const Vec3 from = Owner()->LocalPosition();
    turns = stand.x < corner.x - beside && from.x > corner.x - 2 * beside - 2 && from.z > corner.z + beside;
    if (personState == PersonState::Wait) ChangeState(PersonState::Move);
}

void WaitCarPerson::ApplyColor(int colour) {
    Paint::Dye(*Owner(), colour);
    for (auto* mark : Owner()->GetAllBelow<ColourMark>(true)) mark->Show(colour);
}

void WaitCarPerson::SetAnimator(const char* next) {
    if (!figure || flag == next) return;
    if (!flag.empty()) figure->SetFlag(flag, false);
    flag = next;
    if (!flag.empty()) figure->SetFlag(flag);
}

void WaitCarPerson::LookSad() {
    if (personState == PersonState::Wait || personState == PersonState::Move) SetAnimator("sad");
}

void WaitCarPerson::Recycle() {
    scope.End();
    car = nullptr;
    personState = PersonState::Wait;
    SetAnimator("");
}

// --- his states ---

void WaitCarPerson::ChangeState(PersonState next) {
    personState = next;
    if (next == PersonState::Move || next == PersonState::MoveToCar) SetAnimator("run");
    if (next == PersonState::Wait) {
        SetAnimator("");
        Owner()->SetLocalRotation(Quat::Euler({0, 180, 0}));  // towards the cars, and the player
    }
}

void WaitCarPerson::OnUpdate() {
    const float delta = Clock::I().delta;
    if (personState == PersonState::Move) Walk(delta);
    if (personState == PersonState::Wait)
        Wait();
    else if (personState == PersonState::MoveToCar)
        RunToCar(delta);
}

float WaitCarPerson::GoTowards(Vec3 target, float way) {
    const Vec3 from = Owner()->LocalPosition(), gap = target - from;
    const float far = gap.Length();
    if (far > 1e-3f) Owner()->SetLocalRotation(Quat::LookRotation({gap.x, 0, gap.z}));
    Owner()->SetLocalPosition(far <= way ? target : from + gap * (way / far));
    return way - far;
}

void WaitCarPerson::Walk(float delta) {
    float way = static_cast<float>(Setting().personMoveSpeed) * delta;
    if (turns) {
        way = GoTowards(turningPos, way);
        if (way < 0) return;
        turns = false;
    }
    if (GoTowards(standPos, way) >= 0) ChangeState(PersonState::Wait);
}

void WaitCarPerson::Wait() {
    if (!Line().CheckIsFirstPerson(*this)) return;
    if (PlayerControl* chosen = Line().FindCar(*this)) {
        Line().AddCurrentLeaveCount(*this);
        Board(*chosen);
    } else {
        Line().StopCheck();
    }
}

// --- into the car ---

void WaitCarPerson::Board(PlayerControl& chosen) {
    car = &chosen;
    seat = chosen.TakeSeat(*this);
    onKerb = true;
    ChangeState(PersonState::MoveToCar);
}

/// Along the kerb until he is beside his car, then one jump.
void WaitCarPerson::RunToCar(float delta) {
    if (!car) return Line().RecycleLeavePerson(*this);
    if (onKerb) {
        const Vec3 target(car->SeatPosition(seat).x, standPos.y, KerbZ);
        if (GoTowards(target, static_cast<float>(Setting().personMoveToCarSpeed) * delta) < 0) return;
        onKerb = false;
        // Those behind have farther to run; so all sit down in one beat.
        constexpr float rowDepth = 2.2f;
        jumped = behind ? 0 : -rowDepth / static_cast<float>(Setting().personMoveToCarSpeed) / JumpSeconds;
        jumpFrom = Owner()->Position();
    }
    jumped += delta / JumpSeconds;
    const float part = std::clamp(jumped, 0.f, 1.f);
    Owner()->SetPosition(Lerp(jumpFrom, car->SeatPosition(seat), part) +
                         Vec3(0, JumpHeight * 4 * part * (1 - part), 0));
    Owner()->SetLocalRotation({});
    Owner()->SetLocalScale(1 + (JumpedScale - 1) * part);
    if (part >= 1) SitDown();
}

void WaitCarPerson::SitDown() {
    ChangeState(PersonState::Seat);
    Owner()->SetParent(car->Seat(seat) ? car->Seat(seat) : car->Owner(), Keep::Local);
    Owner()->SetLocalPosition({});
    Owner()->SetLocalRotation({});
    Owner()->SetLocalScale(SeatedScale);
    SetAnimator("sit");
    car->SeatInCar();
    if (car->CheckAllPersonInCar()) scope.Start(LeaveWhenFull(car));
}

Routine WaitCarPerson::LeaveWhenFull(Ref<PlayerControl> full) {
    GameFramework::EffectModule::I().Show(FullEffect, full->Owner());
    co_await Seconds(0.2);
    AudioMediator::Vibrate(Haptic::LightImpact);
    if (full) full->StartFindRoadToTarget();
}

}  // namespace Proj_Pelk
