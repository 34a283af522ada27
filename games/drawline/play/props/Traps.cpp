#include "games/drawline/play/props/Traps.h"

#include "common/statistics/GameStatistics.h"
#include "engine/scene/SceneObject.h"
#include "engine/scene/Scenes.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/tools/CLog.h"
#include "games/drawline/data/Effects.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/data/Sounds.h"
#include "games/drawline/data/Stat.h"
#include "games/drawline/level/LevelProgress.h"
#include "games/drawline/play/cars/YellowCar.h"
#include "games/drawline/play/props/Tags.h"

using namespace GameFramework;

namespace Proj_Quib {

// --- cannon ---

void Cannon::Trigger() {
    if (shell) shell->move();
}

void Shell::OnFirstFrame() {
    if (Levels().curlevelisSpecial) MsgDispatcher::AddEventListener(Msg::DrawLineEnd, Bind<&Shell::move>(this));
    body = Owner()->Get<Body2D>();
    if (body) body->gravityScale = 0;
    if (moveNoGravity) Levels().CanShot = true;
}

void Shell::OnDestroyed() { MsgDispatcher::RemoveEventListener(Msg::DrawLineEnd, Bind<&Shell::move>(this)); }

void Shell::move() {
    if (std::exchange(firstSound, false)) UIAudioManager::PlaySound(Sounds::CannonFires);
    if (Levels().CanShot) moving = true;
    if (!body) return;
    body->gravityScale = moveNoGravity ? 0 : 1.4f;
    if (!moveNoGravity) body->mass = 0;  // by its size
}

void Shell::OnFixedStep() {
    if (!moving || !alive || !body) return;
    // One with weight is only thrown, and flies in a bow.
    if (moveNoGravity || !std::exchange(thrown, true)) body->SetVelocity(Vec2(Owner()->Up()) * 5);
}

void Shell::OnCollision2D(const Contact2D& contact) {
    if (contact.other.Tag() == Tags::ShellPasses) return;
    alive = false;
    if (body) body->gravityScale = 1;
}

// --- lift ---

SceneObject* Elevator::Platform() const { return Owner()->Child(1); }

void Elevator::OnFirstFrame() {
    const SceneObject* platform = Platform();
    Levels().OpenClose = platform && platform->LocalPosition().y > 0.5f;
}

void Elevator::Trigger() {
    if (std::exchange(firstSound, false)) UIAudioManager::PlaySound(Sounds::LiftMoves);
    if (!Platform()) return;
    const Vec3 forward = Owner()->Forward();
    from = Platform()->LocalPosition();
    to = {forward.x, Levels().OpenClose ? forward.y : 0.83f, 0};
    if (!(from == to)) travelled = 0;
}

/// In steps of the physics, so that what stands on it is carried alike at any frame rate.
void Elevator::OnFixedStep() {
    if (travelled < 0 || !Platform()) return;
    constexpr float seconds = 0.4f;
    travelled = std::min(travelled + Clock::I().fixedStep, seconds);
    const Vec3 at = Lerp(from, to, EaseAt(Ease::OutQuad, travelled / seconds));
    if (auto* body = Platform()->Get<Body2D>())
        body->MoveTo(Owner()->ToWorld(at));
    else
        Platform()->SetLocalPosition(at);
    if (travelled >= seconds) travelled = -1;
}

// --- bomb ---

void BombShell::OnFirstFrame() {
    if (Levels().curlevelisSpecial) MsgDispatcher::AddEventListener(Msg::DrawLineEnd, Bind<&BombShell::Trigger>(this));
    body = Owner()->Get<Body2D>();
    if (body) body->gravityScale = 0;
}

void BombShell::OnDestroyed() { MsgDispatcher::RemoveEventListener(Msg::DrawLineEnd, Bind<&BombShell::Trigger>(this)); }

void BombShell::StartMove() {
    if (body) {
        body->gravityScale = 1;
        if (rotateMove) body->AddTorque(torque);
        if (rotateMove && rotateMoveSpeed > 0) body->SetVelocity({rotateMoveSpeed, 0});
    }
    followed = Scenes::FindComponent<NpcCar>();
}

/// Above its car's roof, however that leans. It doesn't gather speed meanwhile, or it would shoot down once it is free.
void BombShell::OnFixedStep() {
    if (!followNpcCarMove || !following || !followed || !followed->rig() || !body) return;
    constexpr float middle = 0.67f, above = 1;
    const SceneObject& car = *followed->Owner();
    Owner()->SetPosition(car.Position() + car.Up() * (middle + above));
    body->SetVelocity(followed->rig()->Velocity());
}

void BombShell::OnCollision2D(const Contact2D& contact) {
    if (contact.other.Tag() == Tags::Player && contact.other.Get<YellowCar>()) Bomb();
    if (followNpcCarMove && !contact.other.Get<NpcCar>()) following = false;
}

void BombShell::OnEnter2D(const Contact2D& contact) {
    if (contact.other.Name() != "ZhiDingArea" || !contact.other.Active()) return;
    contact.other.SetActive(false);
    Owner()->SetActive(false);
    Bomb();
    CommonGameModule::GameStatisticsExpansion::AddEventCount(Stat::BombPlaced, 1);
}

void BombShell::Bomb() {
    EffectModule::I().Show(Effects::Bang, Owner()->Position(), nullptr);
    UIAudioManager::PlaySound(Sounds::Boom);
}

// --- button ---

void trapButton::OnFirstFrame() {
    Levels().CanShot = true;
    for (const std::string& name : traps) {
        SceneObject* found = Scenes::Find(name);
        if (auto* trap = found ? found->Get<TrapBase>() : nullptr)
            Pao.emplace_back(trap);
        else
            CLog::Warning("机关不存在:", name);
    }
}

void trapButton::TrapTrigger() {
    for (const Ref<TrapBase>& trap : std::vector(Pao))
        if (trap) trap->Trigger();
}

void ButtonElv::OnCollision2D(const Contact2D&) {
    SceneObject* base = Owner()->Parent();
    if (auto* button = base ? base->Get<trapButton>() : nullptr) button->TrapTrigger();
    MoveLocalTo(Owner(), {}, 0.1f);
}

}  // namespace Proj_Quib
