// What happens when a car meets something: bumps, hit limits, people. The other half of `PlayerControl`.
#include "engine/anim/BodySprings.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/data/Messages.h"
#include "games/parking/street/BoardOverlay.h"
#include "games/parking/street/CarLook.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LayConst.h"
#include "games/parking/street/NPCControl.h"
#include "games/parking/street/Obstacle.h"
#include "games/parking/street/PlayerControl.h"
#include "games/parking/street/StreetShow.h"
#include "games/parking/street/StreetSound.h"

namespace Proj_Tavik {

void PlayerControl::Bump(const BoxHit& hit) {
    GameManager& game = *GameManager::Instance();
    const Vec3 way = DriveWay();
    // Two may stand side by side.
    SceneObject* first = hit.Object();
    SceneObject* second = nullptr;
    for (float side : {-Corner, Corner})
        if (const BoxHit other =
                BoxWorld::Ray(Eye() + Owner()->Right() * side, way, CarHalfLenth() + 0.1f, LayConst::Solid());
            other && other.Object() != first)
            second = other.Object();
    for (SceneObject* bumped : {first, second}) {
        if (!bumped) continue;
        if (auto* obstacle = bumped->Get<Obstacle>())
            obstacle->BeHitTween(Horizontal, (Horizontal ? way.x : way.z) > 0);
        if (auto* car = bumped->Get<PlayerControl>()) {
            car->BeHit(way);
            if (car->look) car->look->LightUp();
            car->ReduceCollisionCount();
            if (BoardOverlay::open) BoardOverlay::open->ShowEmoji(*car);
        }
    }
    StreetShow::Bumped(Owner()->Position() + way * CarHalfLenth() + Vec3(0, 0.8f, 0));
    StreetSound::Play(StreetSound::Bump);
    StreetSound::Vibrate(2);
    const bool drove = trailShown;  // else it only tried to
    if (springs && drove) springs->Bumped();
    if (springs && !drove) springs->Refused();
    StopMove();
    boxCollider->SetTrigger(false);
    if (first->Get<PlayerControl>())
        game.AddImpactPlayer();
    else
        game.AddImpactObs();
    game.isNotHitToFinishLevel = false;
    ReduceCollisionCount();
}

void PlayerControl::BeHit(Vec3 push) {
    if (!springs) return;
    const float ahead = Dot(push, Owner()->Forward()), right = Dot(push, Owner()->Right());
    if (std::abs(ahead) > std::abs(right))
        springs->Kick({.nose = 150 * ahead, .stretch = -3});
    else
        springs->Pushed(right);
}

void PlayerControl::PlayLightBumpFeedback() {
    if (BoardOverlay::open) BoardOverlay::open->ShowEmoji(*this);
    if (springs) springs->Honked();
    StreetShow::Honked(*this);
    StreetSound::Play(StreetSound::Honk);
    StreetSound::Vibrate(2);
}

// --- cars that stand only a few hits ---

void PlayerControl::SetCollisionLimitCar(int count) {
    isCollisionLimitCar = true;
    collisionCount = count;
    collisionCarId = int(Owner()->Id() & 0x7fffffff);
}

void PlayerControl::ReduceCollisionCount() {
    if (!isCollisionLimitCar) return;
    --collisionCount;
    GameFramework::MsgDispatcher::SendMessage(Msg::CollisionCountUpdate, {collisionCarId});
    if (collisionCount > 0) return;
    isCollisionLimitCar = false;
    GameManager& game = *GameManager::Instance();
    game.RemoveCollisionLimitCar(*Owner());
    if (!game.IsPause()) game.Fail(ChallengeFialReason::OutLimitCount);  // else the other one has just lost the level
}

// --- people ---

/// Away from the person in a high arc, once head over heels.
void PlayerControl::FlyAwayFromNpc(NPCControl& person) {
    GameManager::Instance()->HitNPC(*this, person);
    StreetShow::Bumped(person.Owner()->Position() + Vec3(0, 1, 0));
    StreetSound::Play(StreetSound::Bump);
    SetEnabled(false);
    boxCollider->SetEnabled(false);
    AIMove->canMove = false;
    const Vec3 from = Owner()->Position();
    Vec3 away = from - person.Owner()->Position();
    away.y = 0;
    const float length = away.Length();
    away = length > 1e-5f ? away / length : Vec3();
    const Vec3 to = from + away * float(RandomHelper::Random(6, 10));
    MoveAlong(Owner(), {from, {(from.x + to.x) / 2, 5, (from.z + to.z) / 2}, to}, 1)
        .SetEase(Ease::Linear)
        .OnComplete([] {
            if (GameManager* game = GameManager::Instance()) game->HitNPCFail();
        });
    if (carModel) RotateLocalTo(carModel.Get(), {360, 0, 0}, 1, Turn::Full);
}

// --- the item that takes a car away ---

void PlayerControl::OnShortCar() {
    GameManager::Instance()->SetUsingItem(false, ItemType::None);
    StopMove();
    swipeArmed = false;
    boxCollider->SetEnabled(false);
    StreetSound::Play(StreetSound::Lift);
    if (carModel) MoveLocalTo(carModel.Get(), {0, 2.5f, 0}, 0.5f);
    RotateLocalTo(Owner(), Owner()->LocalEuler() + Vec3(0, 180, 0), 0.5f).OnComplete([this] {
        ScaleTo(Owner(), 0, 0.5f).OnComplete([this] {
            GameManager::UnRegisterCar(*this);
            Owner()->SetLocalScale(footprint);
            boxCollider->SetEnabled(true);
            collisionCount = 0;
        });
    });
}

}  // namespace Proj_Tavik
