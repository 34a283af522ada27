#include "games/parking/street/StreetParts.h"

#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/street/BoardMode.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LayConst.h"
#include "games/parking/street/PlayerControl.h"
#include "games/parking/street/Tavik_AIDestinationSetter.h"

namespace Proj_Tavik {

namespace {
/// A car that drives its lane or waits at its end; null for all else, also for one that is just being put onto the
/// board.
PlayerControl* CarInLane(BoxCollider& other) {
    if (other.Owner()->Tag() != LayConst::Player) return nullptr;
    auto* car = other.Owner()->Get<PlayerControl>();
    return car && car->EnabledSelf() && car->InMotion() ? car : nullptr;
}
}  // namespace

void PlayerEnterRoad::OnBoxEnter(BoxCollider& other) {
    const GameManager* game = GameManager::Instance();
    PlayerControl* car = CarInLane(other);
    if (game && car && !game->Mode().facts.playsItself) car->OnLeftCenterArea();
}

void PlayerSwitchAStarCollider::OnCreated() { Owner()->SetLayer(LayConst::RoadCenterLay()); }

void PlayerSwitchAStarCollider::OnBoxEnter(BoxCollider& other) {
    PlayerControl* car = CarInLane(other);
    GameManager* game = GameManager::Instance();
    if (!car || !game) return;
    SwitchToPathFollowing(*car);
    game->OnCarEnterRoadWithAstar(*car);
    GameFramework::MsgDispatcher::SendMessage(Msg::CarOnRoad, {car->Owner()});
}

void PlayerSwitchAStarCollider::SwitchToPathFollowing(PlayerControl& car) {
    car.AIMove->SetEnabled(true);
    car.AIMove->canMove = true;
    car.SetEnabled(false);
    car.boxCollider->SetTrigger(true);
    if (auto* target = car.Owner()->GetOrAdd<Tavik_AIDestinationSetter>()) {
        target->SetEnabled(false);
        target->SetMaxHitDistance(car.CarHalfLenth() + 0.4f);
        const float bumper = car.CarHalfLenth() - 1;  // just before the road's middle
        target->ComesOver(car.Owner()->Position() + car.Owner()->Forward() * (car.moveDir < 0 ? -bumper : bumper));
        target->SetEnabled(true);
    }
    car.OnEnterRoadWithAstar();
}

void TyreRotate::OnUpdate() { Owner()->SetLocalRotation(Owner()->LocalRotation() * Quat::Euler({10, 0, 0})); }

void The3DGuideObj::OnColliderPress() {
    onClickAction();
    clickAction();
}

void BuildEffect::OnFirstFrame() {
    Owner()->SetActive(false);
    PlayEffect();
    Owner()->SetActive(true);
}

}  // namespace Proj_Tavik
