#include "games/drawline/play/props/People.h"

#include "common/statistics/GameStatistics.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/data/Stat.h"
#include "games/drawline/level/LevelProgress.h"
#include "games/drawline/play/cars/YellowCar.h"
#include "games/drawline/play/props/Tags.h"
#include "games/drawline/play/props/Traps.h"

using namespace GameFramework;
using CommonGameModule::GameStatisticsExpansion;

namespace Proj_Quib {

// --- count-down ---

void CountDown::OnFirstFrame() {
    const SpecialLevelConfig* row = Levels().SpecialRow();
    if (!row) return;
    remaining = static_cast<float>(row->time);
    passWithinTime = row->withinTimeToPassLevel;
    MsgDispatcher::AddEventListener(Msg::DrawLineEnd, Bind<&CountDown::Begin>(this));
}

void CountDown::Tell(bool visible) const { MsgDispatcher::SendMessage(Msg::CountDown, {remaining, visible}); }

void CountDown::OnUpdate() {
    if (!running || (secondTimer += Clock::I().delta) <= 1) return;
    secondTimer = 0;
    remaining -= 1;
    Tell(true);
    GameStatisticsExpansion::AddEventCount(Stat::SecondsPassed, 1);
    if (remaining > 0) return;
    running = false;
    remaining = 0;
    if (passWithinTime) {
        // One more than the level's time: it wasn't won within it.
        GameStatisticsExpansion::AddEventCount(Stat::SecondsPassed, 1);
        const SpecialLevelConfig* row = Levels().SpecialRow();
        if (row && row->time < GameStatisticsExpansion::GameValue(Stat::SecondsPassed)) Levels().Restart();
    }
    Tell(false);
}

void CountDown::OnDestroyed() {
    Tell(false);
    MsgDispatcher::RemoveEventListener(Msg::DrawLineEnd, Bind<&CountDown::Begin>(this));
}

// --- scooter ---

void HuaBanChe::OnFirstFrame() {
    body = Owner()->Get<Body2D>();
    MsgDispatcher::AddEventListener(Msg::DrawLineEnd, Bind<&HuaBanChe::Drive>(this));
}

void HuaBanChe::OnDestroyed() { MsgDispatcher::RemoveEventListener(Msg::DrawLineEnd, Bind<&HuaBanChe::Drive>(this)); }

void HuaBanChe::Drive() {
    if (body) body->SetVelocity({-5, 0});
    driving = true;
}

void HuaBanChe::OnCollision2D(const Contact2D& contact) {
    if (auto* bomb = contact.other.Get<BombShell>()) {
        bomb->Bomb();
        contact.other.SetActive(false);
        for (MeshRenderer* part : Owner()->GetAllBelow<MeshRenderer>()) part->SetEnabled(false);
        if (auto* box = Owner()->Get<BoxShape2D>()) box->SetEnabled(false);
        Levels().RestartIn(2);  // the bang is to be seen
    }
    if (driving && contact.other.Tag() == Tags::Ban && body) body->SetVelocity({-2, 0});
}

// --- oil drum ---

void YouTong::OnFirstFrame() {
    if (auto* body = Owner()->Get<Body2D>()) body->drag = 100;
}

void YouTong::OnCollision2D(const Contact2D& contact) {
    if (contact.other.Name() != "DrawLine" && contact.other.Tag() != Tags::Line) return;
    if (auto* body = Owner()->Get<Body2D>()) body->drag = 1;
}

// --- bystander ---

void PeopleAnimation::OnFirstFrame() { someoneDied = false; }

void PeopleAnimation::OnCollision2D(const Contact2D& contact) {
    if (contact.other.Tag() == Tags::Ban || !alive || Levels().IsWin) return;
    Levels().IsFail = true;
    alive = false;
    auto* box = Owner()->Get<BoxShape2D>();
    const float half = box ? box->size.x * std::abs(Owner()->WorldScale().x) / 2 : 0;
    if (box) {
        box->trigger = true;
        box->Changed();
    }
    const float aside = contact.other.Position().x - Owner()->Position().x;
    if (auto* animator = Owner()->GetBelow<ClipStates>())
        animator->SetNumber("AttackL", aside > half ? 3 : aside < -half ? 2 : 1);
    if (std::exchange(someoneDied, true)) return;
    if (auto* car = contact.other.GetAbove<YellowCar>())  // a wheel, perhaps
        car->SetIsCanBoom(false);
    Levels().PeopleDieRestart();
    DovTool::LogDov("游戏重开:小人死亡");
}

// --- pusher ---

void CarMove::OnCreated() {
    for (Shape2D* shape : Owner()->GetAll<Shape2D>()) shape->tellsStay = true;
}

void CarMove::OnFixedStep() {
    if (auto* body = Owner()->Get<Body2D>()) body->AddForce({pushForce * 1.2f, 0});
}

void CarMove::OnStay2D(const Contact2D& contact) {
    if (contact.other.Tag() == Tags::Pushed) contact.other.SetActive(false);
}

}  // namespace Proj_Quib
