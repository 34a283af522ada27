#include "games/drawline/play/cars/YellowCar.h"

#include "common/statistics/GameStatistics.h"
#include "engine/physics/Body2D.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/Scenes.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/effects/EffectModule.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/data/Effects.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/data/Sounds.h"
#include "games/drawline/data/Stat.h"
#include "games/drawline/level/LevelProgress.h"
#include "games/drawline/play/props/People.h"
#include "games/drawline/play/props/Tags.h"

using namespace GameFramework;
using CommonGameModule::GameStatisticsExpansion;

namespace Proj_Quib {

// --- driving ---

void YellowCar::InitBody() {
    Car::InitBody();
    JoinWinCar();
}

void YellowCar::OnAddCurCar() {
    JoinWinCar();
    JoinCurLevelCar();
}

void YellowCar::PlayCar(bool push) {
    Car::PlayCar(push);
    UIAudioManager::PlayVaried(Sounds::Motor);
    SetMotorSpeeds();
}

void YellowCar::OnFixedStep() {
    Car::OnFixedStep();
    const SpecialLevelConfig* special = Levels().SpecialRow();
    if (!special || special->CarNeedMove) Push();
    if (!InPlay()) return;
    const Vec3 at = Owner()->Position();
    if (at.y < -10) {
        Boom(true);
        DovTool::LogDov("游戏重开:小车落入深渊");
    } else if (at.x > 6 || at.x < -10) {
        Leave("游戏重开:小车越过边境");
    }
}

void YellowCar::OnUpdate() {
    if (!InPlay()) return;
    if (std::exchange(Levels().restartCarBoom, false)) return Boom(false);
    // Where it is others who drive, they need longer; a clock would end the level by itself.
    const SpecialLevelConfig* special = Levels().SpecialRow();
    const bool watches = special && !special->CarNeedMove && special->time <= 0 && !Levels().IsCanDraw;
    if ((!AddForce && !watches) || !body) return;
    stands = body->Velocity().Length() < 0.15f ? stands + Clock::I().delta : 0;
    if (stands < (watches ? 6 : 2)) return;
    stands -= 1.5f;  // once more a little later
    MsgDispatcher::SendMessage(Msg::CarIsStuck);
}

void YellowCar::OnEnter2D(const Contact2D& contact) {
    Car::OnEnter2D(contact);
    if (contact.own.trigger) return;  // its outline, which only lines see
    if (contact.other.Tag() == Tags::YellowGoal && !Levels().IsFail && isCanBoom) {
        complete = !Levels().SpecialRow();
        Arrive(FalgColor::Yellow);
        if (!complete) GameStatisticsExpansion::AddEventCount(Stat::Arrived, 1);
    }
    if (!Levels().SpecialRow() || !contact.other.Get<JinBi>() || !contact.other.Active()) return;
    contact.other.SetActive(false);
    EffectModule::I().Show(Effects::Glitter, contact.other.Position(), nullptr);
    UIAudioManager::PlayRising(Sounds::Coin, static_cast<int>(GameStatisticsExpansion::GameValue(Stat::CoinsTaken)));
    GameStatisticsExpansion::AddEventCount(Stat::CoinsTaken, 1);
}

void YellowCar::OnCollision2D(const Contact2D& contact) {
    Car::OnCollision2D(contact);
    const SpecialLevelConfig* special = Levels().SpecialRow();
    if (!special) return;
    SceneObject& other = contact.other;
    if (other.Name() == "DrawLine" && special->NoColliderLine) Boom(true);
    if (other.Get<NpcCar>()) Boom(true);
    const auto take = [&](int counted) {
        if (!other.Active()) return;
        other.SetActive(false);
        EffectModule::I().Show(Effects::Dust, other.Position(), nullptr);
        UIAudioManager::PlaySound(Sounds::LineLands);
        GameStatisticsExpansion::AddEventCount(counted, 1);
    };
    if (other.Name() == "Quib_youtong" || other.Get<YouTong>()) take(Stat::DrumHit);
    if (other.Name() == "Quib_HBC" || other.Get<HuaBanChe>()) take(Stat::ScooterHit);
}

void YellowCar::OnExit2D(const Contact2D& contact) {
    if (!contact.other.Get<MagicMirror>()) return;
    if (mirrorExitCount++ == 1 && canTeleport) GoThroughMirror(contact.other);
}

/// Comes out beside the other mirror; where both look the same way, it turns round.
void YellowCar::GoThroughMirror(const SceneObject& left) {
    SceneObject* to = nullptr;
    for (MagicMirror* mirror : Scenes::FindComponents<MagicMirror>())
        if (mirror->Owner() != &left) to = mirror->Owner();
    if (!to) return;
    canTeleport = false;
    const float a = left.Rotation().y, b = to->Rotation().y;
    if ((a < 0) == (b < 0)) {
        if (body) body->SetVelocity({});
        const Vec3 scale = Owner()->LocalScale();
        Owner()->SetLocalScale({-scale.x, scale.y, scale.z});
        SwitchMotors(true);
        SetMotorSpeeds();
    }
    Owner()->SetPosition(to->Position() + Vec3(b < 0 ? 1.f : -1.f, 0, 0));
}

// --- its wheels ---

void WheelCol::OnCollision2D(const Contact2D& contact) {
    Car* car = Owner()->GetAbove<Car>(true);
    if (!car || &contact.other == car->Owner()) return;
    if (contact.other.Tag() == Tags::Bomb) car->OnCollision2D(contact);
    const SpecialLevelConfig* special = Levels().SpecialRow();
    if (special && special->NoColliderLine && contact.other.Name() == "DrawLine" && dynamic_cast<YellowCar*>(car))
        car->Boom(true);
}

void WheelCol::OnEnter2D(const Contact2D& contact) {
    Car* car = Owner()->GetAbove<Car>(true);
    if (car && contact.other.Get<NowTest>()) car->OnEnter2D(contact);
}

}  // namespace Proj_Quib
