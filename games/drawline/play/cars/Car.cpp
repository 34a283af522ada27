#include "games/drawline/play/cars/Car.h"

#include "common/landscape/Earth.h"
#include "engine/input/Input.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/tools/CLog.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/data/Sounds.h"
#include "games/drawline/level/LevelProgress.h"
#include "games/drawline/play/cars/CarView.h"
#include "games/drawline/play/props/Tags.h"
#include "games/drawline/play/props/Traps.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;

namespace Proj_Quib {

namespace {

void Join(std::vector<Ref<Car>>& list, Car* car) {
    if (std::find(list.begin(), list.end(), car) == list.end()) list.emplace_back(car);
}

}  // namespace

// --- life ---

void Car::OnCreated() {
    InitBody();
    complete = false;
    isCanBoom = true;
    SwitchMotors(false);
    const int count = Owner()->ChildCount();
    Effect1 = Owner()->Child(count - 2), Effect2 = Owner()->Child(count - 1);
    for (const Ref<SceneObject>& effect : {Effect1, Effect2})
        if (effect) effect->SetActive(false);
    for (SceneObject* child : Owner()->Children())
        if (child->Name().find("tuowei") != std::string::npos) trailList.emplace_back(child);
    MsgDispatcher::AddEventListener(Msg::AddcurCar, Bind<&Car::OnAddCurCarMessage>(this));
    MsgDispatcher::AddEventListener(Msg::ShowGas, Bind<&Car::OnShowGasMessage>(this));
}

void Car::InitBody() { body = Owner()->Get<Body2D>(); }

void Car::OnDestroyed() {
    MsgDispatcher::RemoveEventListener(Msg::AddcurCar, Bind<&Car::OnAddCurCarMessage>(this));
    MsgDispatcher::RemoveEventListener(Msg::ShowGas, Bind<&Car::OnShowGasMessage>(this));
    if (const Ref levels = Level::LevelProgress::current)
        std::erase_if(levels->CurLevelCar, [this](const Ref<Car>& car) { return car == this; });
}

void Car::JoinCurLevelCar() { Join(Levels().CurLevelCar, this); }
void Car::JoinWinCar() { Join(Levels().WinCar, this); }
void Car::ReStartData() { Levels().IsWin = false; }

// --- driving ---

bool Car::LooksLeft() const { return Owner()->LocalScale().x == 1; }

void Car::PlayCar(bool push) {
    DovTool::LogDov("重启小车");
    PlayGas();
    isCanBoom = true;
    for (const auto& joint : {wheel1, wheel4})
        if (!joint) DovTool::LogDov("轮子为空");
    SwitchMotors(true);
    AddForce = push;
    for (const auto& waiting : {WheelCg1, WheelCg4, Cg})
        if (waiting) waiting->SetEnabled(false);
}

void Car::SwitchMotors(bool on) {
    for (const auto& joint : {wheel1, wheel4})
        if (joint) joint->motorOn = on;
}

void Car::SetMotorSpeeds() {
    const float way = Owner()->LocalScale().x;
    if (way != 1 && way != -1) return;
    for (const auto& joint : {wheel1, wheel4})
        if (joint) joint->motorSpeed = -way * motoForce;
}

void Car::ShowEffects() {
    for (const Ref<SceneObject>& effect : {Effect1, Effect2})
        if (effect) effect->SetActive(true);
}

/// The force was balanced for 60 pushes a second; there are 50 steps.
void Car::Push() {
    if (AddForce && body) body->AddForce(Vec2(Owner()->Right()) * (LooksLeft() ? -speed : speed) * 1.2f);
}

void Car::OnFixedStep() {
    CheckMotoSpeed();
    if (!complete || Input::Pace() > 0) return;
    SwitchMotors(false);  // it has arrived, and nobody looks
    OnShowGas(0);
}

/// Keeps a wheel in the air from running away.
void Car::CheckMotoSpeed() {
    constexpr float most = 3000;
    const SpecialLevelConfig* special = Levels().SpecialRow();
    if ((special && !special->CarNeedMove) || !wheel1 || !wheel4) return;
    const float way = Owner()->LocalScale().x == -1 ? 1.f : -1.f;
    for (const auto& joint : {wheel1, wheel4}) {
        if (!joint->motorOn || joint->WheelSpeed() * way <= most) continue;
        joint->SetMotor({1000 * way, most});
        if (body) body->SetVelocity({});
    }
}

void Car::PlayGas() {
    const auto skins = DataManagerPool::GetModel<Skin::SkinManager>();
    for (int id : skins->data.choosedSkinList)
        if (SkinConfig::TypeOf(id) == 2) OnShowGas(id);
}

void Car::OnShowGas(int trail) {
    const CarGasConfig* row = trail ? ConfigMgr::Instance().dicCarGas.Find(trail) : nullptr;
    bool shown = false;
    for (const Ref<SceneObject>& each : trailList) {
        if (!each) continue;
        const bool on = row && !shown && each->Name() == row->GasName;
        each->SetActive(on);
        shown = shown || on;
    }
}

// --- the end of a drive ---

bool Car::InPlay() const { return isCanBoom && !Levels().IsWin; }

void Car::Leave(const char* why) {
    isCanBoom = false;
    Levels().Restart();
    DovTool::LogDov(why);
}

void Car::Boom(bool restart) {
    if (!InPlay()) return;
    MsgDispatcher::SendMessage(Msg::ShieldSkipBtn_Boom);
    ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(0, 1);
    const Vec3 place = Owner()->Position();
    Owner()->SetActive(false);
    EffectModule::I().Show(mishap.effect, place, nullptr);
    UIAudioManager::PlaySound(mishap.sound);
    if (restart) {
        ShowLostCar(*Owner(), mishap.end);
        Levels().Restart();
        DovTool::LogDov("游戏重开:小车爆炸");
    } else {
        CLog::LogByColor(1, 0.92156863f, 0.015686275f, 1, "游戏重新开始");
    }
    isCanBoom = false;
}

Routine Car::DelayedBoom() {
    co_await Seconds(0.2f);
    Boom(true);
}

void Car::Arrive(FalgColor colour) {
    const auto& goals = Levels().WinCar;
    const auto arrivedBefore = static_cast<int>(std::count_if(
        goals.begin(), goals.end(), [this](const Ref<Car>& car) { return car && car != this && car->complete; }));
    isCanBoom = AddForce = false;
    if (body) body->drag = 14;  // stops at its flag, though its motors run
    for (const auto& joint : {wheel1, wheel4})
        if (joint) joint->motorTorque /= 8;
    UIAudioManager::PlayRising(Sounds::Arrival, Levels().StepToSpecial() + arrivedBefore);
    if (auto* view = Owner()->GetBelow<CarView>()) view->Cheer();
    MsgDispatcher::SendMessage(Msg::GameVictory, {colour});
}

// --- what it touches ---

void Car::OnEnter2D(const Contact2D& contact) {
    if (contact.own.trigger || !contact.other.Get<NowTest>()) return;
    mishap = contact.other.Get<Water>() ? Mishap::InWater() : Mishap::OnThorns();
    Boom(true);
}

void Car::OnCollision2D(const Contact2D& contact) {
    SceneObject& other = contact.other;
    const bool onRoof = std::abs(Owner()->LocalRotation().z) > 0.75f;
    if (onRoof && other.Tag() != Tags::Smooth) Boom(true);
    if (other.Tag() != Tags::Bomb) return;
    DovTool::LogDov("碰撞boom");
    if (other.Get<BombShell>() && Owner()->Active())
        StartRoutine(DelayedBoom());
    else
        Boom(true);
    other.SetActive(false);
}

// --- blue ---

void BluCar::PlayCar(bool push) {
    isCanBoom = true;
    ShowEffects();
    AddForce = push;
    if (Cg) Cg->SetEnabled(false);
    if (!wheel1 || !wheel4) return;
    SwitchMotors(true);
    SetMotorSpeeds();
}

void BluCar::OnFixedStep() {
    Car::OnFixedStep();
    Push();
    if (!InPlay()) return;
    const Vec3 at = Owner()->Position();
    if (at.y < -45)
        Leave("游戏重开:小车落入深渊");
    else if (at.x > 6 || at.x < -10)
        Leave("游戏重开:小车越过边境");
}

void BluCar::OnEnter2D(const Contact2D& contact) {
    Car::OnEnter2D(contact);
    if (contact.own.trigger) return;  // its outline, which only lines see
    if (contact.other.Tag() != Tags::BlueGoal || Levels().IsFail || !isCanBoom) return;
    complete = true;
    Arrive(FalgColor::Blue);
}

void BluCar::OnAddCurCar() {
    JoinWinCar();
    JoinCurLevelCar();
}

// --- without a goal ---

void NpcCar::PlayCar(bool push) {
    if (push && body) body->AddForce(Vec2(Owner()->Right()) * (LooksLeft() ? -speed : speed));
    ShowEffects();
    if (!wheel1 || !wheel4) return;
    SwitchMotors(push);
    AddForce = push;
    SetMotorSpeeds();
}

void NpcCar::OnCollision2D(const Contact2D& contact) {
    if (contact.other.Tag() == Tags::NpcStop || contact.other.Get<Car>()) PlayCar(false);
}

}  // namespace Proj_Quib
