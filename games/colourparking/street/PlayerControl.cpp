#include "games/colourparking/street/PlayerControl.h"

#include "engine/anim/BodySprings.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/rules/Jam.h"
#include "games/colourparking/street/BoardShow.h"
#include "games/colourparking/street/CarLook.h"
#include "games/colourparking/street/ConveyorBeltMono.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/LayConst.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/TipControl.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"
#include "games/colourparking/street/WaitCarPerson.h"
#include "games/colourparking/toolkit/AudioMediator.h"

using namespace GameFramework;

namespace Proj_Pelk {

namespace {

constexpr float ParkedScale = 1.2f;                                           // and on the road
constexpr float Acceleration = 105, LeavingAcceleration = 140, Braking = 95;  // units a second, each second
constexpr float ArrivalSpeed = 4;
constexpr int RevealEffect = 7;

GameManager& Level() { return *GameManager::Instance(); }

}  // namespace

// --- life ---

void PlayerControl::OnCreated() {
    box = Owner()->Get<BoxCollider>();
    follower = Owner()->Get<PathFollower>();
    follower->turningSpeed = static_cast<float>(Setting().CarRotationSpeed);
    follower->axles = box->Size().z * 0.6f;
    follower->reached.Add([this] { OnTargetReached(); });
}

void PlayerControl::OnCreate(const SceneModelConfig& model, int id, int colour, bool showColour,
                             ConveyorBeltMono* itsBelt) {
    OnUnRegister();
    carId = id, carColorId = colour, showColor = showColour, modelConfig = &model, belt = itsBelt;
    passengers.clear();
    seated = ArriveParkingOrder = 0;
    armed = false;
    where = Where::Standing;
    box->SetTrigger(false);
    Owner()->SetLocalScale(boardScale);
    look->Owner()->SetLocalPosition({}), look->Owner()->SetLocalScale(1), look->Owner()->SetLocalRotation({});
    look->SetOpen(false);
    look->Wear(model.car_size, colour, showColour);
}

void PlayerControl::OnUnRegister() {
    leaving.Stop();
    motion.Stop();
    headShake.Stop();
    follower->Stop();
    StopMoveSound();
    if (smoke) smoke->Stop();
    spot = nullptr;
    where = Where::Gone;
}

float PlayerControl::CarHalfLenth() const { return box->Size().z / 2 * boardScale; }

// --- a tap ---

void PlayerControl::On_Swipe() {
    if (Level().IsPause() || !std::exchange(armed, false) || where == Where::Driving) return;
    CLog::Log("On_Swipe:");
    look->Springs()->Touched();
    look->Shine(0.35f, 0.16f);
    if (ParkingControl::Instance()->GetFreeParkingCount() < 1) return Refuse();
    if (where == Where::Riding) {
        if (belt->IsPause()) return;
        originPos = Owner()->LocalPosition();
        belt->PauseMoving();
    }
    if (CheckWhetherMoveToRoad()) ReserveSpot();
    motion.Stop();
    where = Where::Driving;
    speed = 0;
    look->Springs()->Started();
    MsgDispatcher::SendMessage(Msg::UpdateRefreshCarColor);
}

void PlayerControl::On_Running() {
    if (Level().IsPause() || !std::exchange(armed, false)) return;
    where = Where::Driving;
    speed = 0;
}

/// There is no room: it shakes its head, maybe while it still rolls home.
void PlayerControl::Refuse() {
    TipControl::I().ShowTip(LangText("GameUI.Tip2"));
    AudioMediator::Play(Sound::Refused);
    AudioMediator::Vibrate(Haptic::LightImpact);
    headShake.Complete();  // else it would stay askew
    headShake = PunchRotation(look->Owner(), {0, 6, 0}, 0.28f, 3).Under(this);
}

bool PlayerControl::ReserveSpot() {
    if (ParkingControl::Instance()->GetFreeParkingCount() < 1) return false;
    spot = ParkingControl::Instance()->GetParking(*this);
    CLog::Log(Format("该车辆获取到停车位，carid:{0}停车位id:{1}", carId, spot->id));
    Level().OnPlayerMove();
    return true;
}

bool PlayerControl::CheckWhetherMoveToRoad() const {
    if (!Owner()->Active() || where == Where::Driving) return false;
    const auto [left, right] = LookAhead(100, Triggers::Ignore);
    return !left && !right;
}

// --- driving its lane ---

void PlayerControl::Step(float delta) {
    if (where == Where::Riding) Ride(delta);
    if (where == Where::Driving) Drive(delta);
}

void PlayerControl::Ride(float delta) {
    if (belt->IsPause()) return;
    const Vec3 end = belt->CarTargetPos();
    const float way = std::min(belt->MoveSpeed() * delta, Owner()->Position().x - end.x);
    Owner()->SetPosition(Owner()->Position() - Vec3(std::max(way, 0.f), 0, 0));
    if (Owner()->Position().x > end.x + 0.01f) return;
    where = Where::Held;
    belt->EnterConveyorWaitQueue(*this);
}

std::array<BoxHit, 2> PlayerControl::LookAhead(float far, Triggers triggers) const {
    const Vec3 eye = Owner()->Position() + Vec3(0, 1, 0), side = Owner()->Right() * (Rules::SideOfRays * boardScale);
    const auto look = [&](Vec3 from) {
        return BoxWorld::Ray(from, Owner()->Forward(), far, LayConst::Solid(), triggers);
    };
    return {look(eye - side), look(eye + side)};
}

void PlayerControl::Drive(float delta) {
    speed = std::min(static_cast<float>(Setting().CarSpeed), speed + Acceleration * delta);
    const float way = speed * delta;
    const auto [left, right] = LookAhead(CarHalfLenth() + way);
    const BoxHit& hit = !right || (left && left.distance <= right.distance) ? left : right;
    if (hit && MustStopFor(hit)) {
        Owner()->SetPosition(Owner()->Position() + Owner()->Forward() * std::max(0.f, hit.distance - CarHalfLenth()));
        return Bump();
    }
    Owner()->SetPosition(Owner()->Position() + Owner()->Forward() * way);
    box->SetTrigger(true);
    if (moveSound == 0) {
        PlayMoveSound();
        if (smoke) smoke->Play();
    }
}

bool PlayerControl::MustStopFor(const BoxHit& hit) {
    const auto* other = hit.Get<PlayerControl>();
    if (!other) return true;  // a wall
    if (!other->StayInParkingArea()) return false;
    return !(other->IsSwipe() && spot);
}

void PlayerControl::Bump() {
    LeaveParking();
    const Vec3 ahead = Owner()->Forward();
    PlayerControl* last = nullptr;
    for (const BoxHit& hit : LookAhead(CarHalfLenth() + 0.2f)) {
        auto* other = hit.Get<PlayerControl>();
        if (other && other != last) other->BeHit(ahead);
        last = other;
    }
    AudioMediator::Play(Sound::Bump);
    const Vec3 aboveRoofs(0, 1 + 2 * boardScale, 0);
    BoardShow::Bumped(Owner()->Position() + ahead * CarHalfLenth() + aboveRoofs);
    look->Springs()->Bumped();
    BounceBack();
}

void PlayerControl::BeHit(Vec3 push) {
    const float along = Dot(push, Owner()->Forward()), across = Dot(push, Owner()->Right());
    if (std::abs(along) > std::abs(across))
        look->Springs()->Kick({.nose = 150 * along, .stretch = -3});
    else
        look->Springs()->Pushed(across);
    Tween::Call([] { AudioMediator::Play(Sound::OtherHonks); }, 0.2f).Under(this);
}

/// Home again: it stands for a moment, then rolls back.
void PlayerControl::BounceBack() {
    AudioMediator::Vibrate(Haptic::MediumImpact);
    where = Where::Standing;
    StopMoveSound();
    if (smoke) smoke->Stop();
    box->SetTrigger(false);
    MsgDispatcher::SendMessage(Msg::UpdateRefreshCarColor);
    motion = MoveLocalTo(Owner(), originPos, 0.36f)
                 .SetDelay(0.045f)
                 .SetEase([](float part) { return 1 - std::pow(1 - part, 2.2f); })
                 .Under(this)
                 .OnComplete([this] {
                     if (!belt || where != Where::Standing) return;
                     where = Where::Riding;
                     belt->StartMoving();
                 });
}

// --- the road ---

void PlayerControl::OnRoad() {
    if (where != Where::Driving) return;
    if (Level().isRunning) {
        where = Where::ToExit;
    } else {
        if (!spot && !ReserveSpot()) {
            TipControl::I().ShowTip(LangText("GameUI.Tip2"));
            AudioMediator::Play(Sound::Bump);
            return BounceBack();
        }
        where = Where::ToSpot;
    }
    box->SetTrigger(true);
    motion.Stop();
    motion = ScaleTo(Owner(), std::min(boardScale, ParkedScale), 0.3f).Under(this);
    follower->speed = speed;
    follower->GoTo(spot ? spot->Owner()->Position() : Level().ExitPosition());
    look->Springs()->tailSwing = 1;
    AudioMediator::Play(Sound::Bend);
    MsgDispatcher::SendMessage(Msg::CheckCarPortHasCar);
    if (belt) belt->StartMoving();
}

/// The road isn't paused, and neither is how fast it goes.
void PlayerControl::OnUpdate() {
    if (!follower->Going()) return;
    const float most = static_cast<float>(Setting().CarSpeed),
                faster = where == Where::ToExit ? LeavingAcceleration : Acceleration;
    speed = std::min(most, speed + faster * Clock::I().delta);
    if (where == Where::ToSpot)
        speed = std::min(speed, std::sqrt(ArrivalSpeed * ArrivalSpeed + 2 * Braking * follower->DistanceLeft()));
    follower->speed = speed;
}

void PlayerControl::OnTargetReached() {
    StopMoveSound();
    if (smoke) smoke->Stop();
    if (where == Where::ToSpot && spot) {
        AudioMediator::Play(Sound::Parked);
        ArriveParkingOrder = Level().GetArriveParkingOrder();
        spot->EnterParking();
        Park();
        CLog::Log("到达车位,车辆id:" + ToText(carId));
        if (auto* line = WaitCarPensonGenerate::Instance()) {
            line->StartCheck(true);
            line->ResetSortState();
        }
        return;
    }
    CLog::Log(Format("-----到达目的地，销毁停车位小人,车辆id:{0}", carId));
    for (const auto& person : std::exchange(passengers, {}))
        if (person && WaitCarPensonGenerate::Instance()) WaitCarPensonGenerate::Instance()->RecycleLeavePerson(*person);
    Owner()->SetActive(false);
    Level().UnRegisterPlayer(*this);
}

void PlayerControl::Park() {
    where = Where::Parked;
    speed = 0;
    box->SetTrigger(true);
    Owner()->SetRotation({});
    look->Springs()->tailSwing = 0;
    look->SetOpen(true);
    motion.Stop();
    motion = ScaleTo(Owner(), ParkedScale, 0.12f).Under(this);
}

// --- port, belt and UFO ---

void PlayerControl::RollOut(Vec3 way) {
    originPos = Owner()->Parent()->ToLocal(Owner()->Position() + way);
    motion = MoveLocalTo(Owner(), originPos, 0.15f).Under(this);
}

void PlayerControl::EnterVipParking(ParkingMono& vip) {
    follower->Stop();
    spot = &vip;
    vip.EnterParking();
    Park();
}

void PlayerControl::LeaveParking() {
    if (!spot) return;
    if (spot->IsVip()) {
        spot->ShowVipMarker(false);
        if (auto* line = WaitCarPensonGenerate::Instance()) line->StartCheck(false);
    }
    spot->LeaveParking();
    spot = nullptr;
}

// --- people ---

int PlayerControl::TakeSeat(WaitCarPerson& person) {
    passengers.emplace_back(&person);
    return static_cast<int>(passengers.size()) - 1;
}

SceneObject* PlayerControl::Seat(int place) const { return look->Seat(place); }

Vec3 PlayerControl::SeatPosition(int place) const {
    const SceneObject* seat = Seat(place);
    return seat ? seat->Position() : Owner()->Position();
}

void PlayerControl::SeatInCar() {
    ++seated;
    look->Springs()->Boarded();
    const int seats = modelConfig ? modelConfig->seatCount : seated;
    AudioMediator::PlayBoarding(seats - seated, seats);
    AudioMediator::Vibrate(Haptic::LightImpact);
}

void PlayerControl::StartFindRoadToTarget() {
    if (!spot) return;
    Level().AddWaitPlayers(*this);
    leaving = scope.Start(LeaveWhenItsTurn());
}

Routine PlayerControl::LeaveWhenItsTurn() {
    constexpr int mostWaits = 11;
    for (int waits = 0; waits < mostWaits && Level().NeedWait(*this); ++waits) co_await Seconds(0.2);
    CLog::Log("StartFindRoad-------驶出停车位，carId:" + ToText(carId));
    LeaveParking();
    where = Where::ToExit;
    AudioMediator::Play(Sound::FullCar);
    const auto& cars = Level().Cars();
    if (std::all_of(cars.begin(), cars.end(), [](const auto& car) { return car->IsLeaving(); }))
        BoardShow::Feast(*this);
    co_await LeapOntoRoad();
    speed = 8;
    follower->speed = speed;
    follower->GoTo(Level().ExitPosition());
    PlayMoveSound();
    if (smoke) smoke->Play();
}

/// It ducks, then jumps out of the spot and turns in the air. Backing out would take twice as long.
Routine PlayerControl::LeapOntoRoad() {
    look->Springs()->Kick({.height = -3.4f});
    co_await Seconds(0.09);
    const Vec3 from = Owner()->Position(), to(from.x + 1, from.y, Level().ExitPosition().z);
    motion = Tween::Run(
                 [this, from, to](float part) {
                     constexpr float high = 1.4f;
                     Owner()->SetPosition(Lerp(from, to, part) + Vec3(0, high * 4 * part * (1 - part), 0));
                     Owner()->SetEuler({0, 90 * part, 0});
                 },
                 0.3f)
                 .SetEase(Ease::Linear)
                 .Under(this);
    co_await motion;
    look->Springs()->Kick({.height = -3});
}

// --- looks and noises ---

void PlayerControl::ShowCarColor() {
    if (std::exchange(showColor, true)) return;
    look->Reveal(carColorId);
    EffectModule::I().Show(RevealEffect, Owner());
    AudioMediator::Play(Sound::Revealed);
}

void PlayerControl::SetColour(int colour) {
    carColorId = colour;
    showColor ? look->Reveal(colour) : look->SetColour(colour, false);
}

void PlayerControl::PlayMoveSound() {
    StopMoveSound();
    moveSound = AudioMediator::Play(Sound::Drive);
}
void PlayerControl::StopMoveSound() { AudioMediator::Stop(std::exchange(moveSound, 0)); }

}  // namespace Proj_Pelk
