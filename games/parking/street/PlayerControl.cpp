#include "games/parking/street/PlayerControl.h"

#include "engine/anim/BodySprings.h"
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/tools/CLog.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/street/BoardMode.h"
#include "games/parking/street/BoardOverlay.h"
#include "games/parking/street/CarLook.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LayConst.h"
#include "games/parking/street/NPCControl.h"
#include "games/parking/street/SceneEffLoader.h"
#include "games/parking/street/StreetShow.h"
#include "games/parking/street/StreetSound.h"
#include "games/parking/street/Tavik_AIDestinationSetter.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

constexpr float Touching = 0.02f;  // nearer than that is a bump
constexpr float Gap = 0.01f;       // left between two cars

/// On the screen, the way in which the car looks.
Vec2 AxisOnScreen(const SceneObject& car) {
    const GameManager* game = GameManager::Instance();
    const Camera* camera = game ? game->mainCamera() : nullptr;
    if (!camera) return {};
    const Vec3 from = camera->WorldToScreen(car.Position()), to = camera->WorldToScreen(car.Position() + car.Forward());
    const Vec2 axis(to.x - from.x, to.y - from.y);
    const float length = std::sqrt(Dot(axis, axis));
    return length > 1e-5f ? axis / length : Vec2();
}

}  // namespace

// --- coming to the board ---

void PlayerControl::OnCreated() {
    const ConfigMgr& tables = Tables();
    moveSpeed = float(tables.Constant(ConstantConfig::DriveSpeed, 16));
    Owner()->SetLayer(LayConst::playerLay());
    Owner()->SetTag(LayConst::Player);
    boxCollider = Owner()->GetOrAdd<BoxCollider>();
    springs = Owner()->Get<BodySprings>();
    look = Owner()->GetBelow<CarLook>(true);
    sceneEffLoader = Owner()->GetBelow<SceneEffLoader>(true);
    AIMove = Owner()->GetOrAdd<PathFollower>();
    AIMove->speed = moveSpeed;
    AIMove->turningSpeed = float(tables.Constant(ConstantConfig::TurningSpeed, 720));
    AIMove->reached.Add(Bind<&PlayerControl::OnPathTargetReached>(this));
    AIMove->SetEnabled(false);
}

void PlayerControl::OnEnabled() {
    ResetOrientation();
    IsSwipe = swipeArmed = trailShown = false;
    waitLeft = 0;
    if (sceneEffLoader) sceneEffLoader->HideEff();  // it may have been driving when the board was hidden
}

void PlayerControl::OnCreate(const SceneModelConfig& config) {
    modelConfig = &config;
    StopEffects();
    AIMove->Stop();
    AIMove->SetEnabled(false);
    if (auto* target = Owner()->Get<Tavik_AIDestinationSetter>()) target->SetEnabled(false);
    SetEnabled(true);
    boxCollider->SetEnabled(true);
    boxCollider->SetTrigger(false);
    ResetOrientation();
    IsSwipe = swipeArmed = isCollisionLimitCar = false;
    roadBlockedFeedbackShown = trailShown = false;
    moveDir = waits = roadAttempt = collisionCount = 0;
    waitLeft = speed = 0;
    if (springs) springs->tailSwing = 0;
    if (sceneEffLoader) sceneEffLoader->HideEff();
    if (look && isBus)
        look->Keep();
    else if (look)
        look->Wear(config.car_size, carMatNum != 0 ? carMatNum : carId + 1);
}

/// A board may be left while a car flies, leaps or shrinks away: the next one hears nothing of it, and there the car
/// stands in its own size.
void PlayerControl::StopEffects() {
    Tween::StopAll(Owner());
    if (carModel) {
        Tween::StopAll(carModel.Get());
        carModel->SetLocalPosition({});
    }
    if (footprint == Vec3()) footprint = Owner()->LocalScale();
    Owner()->SetLocalScale(footprint);
}

void PlayerControl::ResetOrientation() {
    if (carModel) carModel->SetLocalRotation({});
    Owner()->SetEuler({0, Horizontal ? (MoveReverse ? -90.f : 90.f) : (MoveReverse ? 180.f : 0.f), 0});
}

float PlayerControl::CarHalfLenth() const {
    if (halfLength < 0) halfLength = boxCollider->Size().z * Owner()->LocalScale().z * 0.5f;
    return halfLength;
}

float PlayerControl::CarHalfWidth() const {
    if (halfWidth < 0) halfWidth = boxCollider->Size().x * Owner()->LocalScale().x * 0.5f;
    return halfWidth;
}

// --- from a drag to a drive ---

void PlayerControl::On_SwipeStart() {
    swipeArmed = true;
    if (IsSwipe) return;
    if (springs) springs->Touched();
    StreetShow::Touched(*this);
}

void PlayerControl::On_Swipe(float dx, float dy) {
    const GameManager* game = GameManager::Instance();
    if (!swipeArmed || !game || game->IsPause()) return;
    const float along = Dot(Vec2(dx, dy), AxisOnScreen(*Owner()));
    if (std::abs(along) > sensitive) Start(along > 0 ? 1 : -1);  // else the finger has yet to say where to
}

void PlayerControl::On_Swipe(int direction) {
    const GameManager* game = GameManager::Instance();
    if (swipeArmed && direction != 0 && game && !game->IsPause()) Start(direction);
}

void PlayerControl::Start(int direction) {
    swipeArmed = false;
    moveDir = direction;
    IsSwipe = true;
    speed = waitLeft = 0;
    waits = roadAttempt = 0;
    if (springs) springs->Started();
    StreetSound::Play(StreetSound::Start);
    StreetSound::Vibrate(1);
    GameManager::Instance()->OnPlayerMove();
}

// --- driving ---

bool PlayerControl::InMotion() const {
    return !EnabledSelf() || IsSwipe || waitLeft > 0 || !boxCollider->EnabledSelf();
}

Vec3 PlayerControl::DriveWay() const { return Owner()->Forward() * (moveDir < 0 ? -1.f : 1.f); }
Vec3 PlayerControl::Eye() const { return Owner()->Position() + Vec3(0, 0.3f, 0); }

void PlayerControl::Step(float delta) {
    if (!EnabledSelf()) return;
    if (waitLeft > 0) {
        waitLeft -= delta;
        if (waitLeft > 0) return;
        if (roadAttempt > 0)
            LookAlongRoad();
        else
            IsSwipe = true;
    }
    if (IsSwipe) Drive(delta);
}

/// Cars and walls count as soon as they reach into the lane, as others may have stopped with their nose in it. People
/// at its edge are spared.
PlayerControl::Ahead PlayerControl::LookAhead(float step) const {
    static const int people = Layers::Mask(LayConst::npcLay());
    const struct {
        float side;
        int layers;
    } lines[] = {{-Corner, LayConst::Solid()}, {Corner, LayConst::Solid()}, {-0.5f, people}, {0.5f, people}};
    BoxHit nearest;
    for (const auto& line : lines) {
        const Vec3 from = Eye() + Owner()->Right() * line.side;
        const BoxHit hit = BoxWorld::Ray(from, DriveWay(), CarHalfLenth() + step, line.layers);
        if (hit && (!nearest || hit.distance < nearest.distance)) nearest = hit;
    }
    return {nearest, nearest ? nearest.distance - CarHalfLenth() : step};
}

bool PlayerControl::IsFollowedWithin(float distance) const {
    for (const float side : {-Corner, Corner}) {
        const Vec3 from = Eye() + Owner()->Right() * side;
        if (BoxWorld::Ray(from, DriveWay() * -1.f, CarHalfLenth() + distance, LayConst::Solid())) return true;
    }
    return false;
}

void PlayerControl::Drive(float delta) {
    constexpr float acceleration = 84;  // to its full speed within a fifth of a second
    speed = std::min(moveSpeed, speed + acceleration * delta);
    const float step = speed * delta;
    const Ahead ahead = LookAhead(step + Touching);
    const float way = std::min(step, ahead.room - Gap);
    // Corners that met between two frames: it goes back to where they touch, if nobody stands close behind.
    if (constexpr float deepest = 0.8f; way < -Touching && way > -deepest && !IsFollowedWithin(-way))
        Owner()->SetPosition(Owner()->Position() + DriveWay() * way);
    if (way > 0) {
        Owner()->SetPosition(Owner()->Position() + DriveWay() * way);
        boxCollider->SetTrigger(true);
        if (sceneEffLoader) {
            if (!std::exchange(trailShown, true)) sceneEffLoader->ShowEff(moveDir);
            sceneEffLoader->ChangeEffDir(moveDir);
        }
    }
    if (ahead.hit && ahead.room <= step + Gap)
        Meet(ahead.hit);
    else
        waits = 0;
}

void PlayerControl::Meet(const BoxHit& hit) {
    GameManager& game = *GameManager::Instance();
    const bool runsByItself = game.Mode().facts.playsItself;
    if (hit.Object()->Layer() == LayConst::npcLay()) {
        auto* person = hit.Get<NPCControl>();
        if (!person || runsByItself) return;
        game.isNotHitToFinishLevel = false;
        person->AngerAndStop(Owner());
        StopMove();
        return FlyAwayFromNpc(*person);
    }
    const auto* other = hit.Get<PlayerControl>();
    if (!other || !other->InMotion()) return Bump(hit);
    if (runsByItself) return;
    PlayLightBumpFeedback();
    // Cars that wait for each other would do so for ever: they give up where they stand.
    constexpr int mostWaits = 12;
    if (!other->FollowsPath() && (++waits > mostWaits || (waits > 1 && other->WaitsFor(*this)))) {
        StopMove();
        return boxCollider->SetTrigger(false);
    }
    game.isNotHitToFinishLevel = false;
    Wait(0.5f);
}

bool PlayerControl::WaitsFor(const PlayerControl& other) const {
    return roadAttempt == 0 && LookAhead(2 * Touching).hit.Object() == other.Owner();
}

void PlayerControl::Wait(float seconds) {
    IsSwipe = trailShown = false;
    speed = 0;
    waitLeft = seconds;
}

void PlayerControl::StopMove() {
    IsSwipe = trailShown = false;
    moveDir = waits = 0;
    speed = waitLeft = 0;
    if (sceneEffLoader) sceneEffLoader->HideEff();
}

// --- the road ---

void PlayerControl::OnLeftCenterArea() {
    if (GameManager::Instance()->IsPause() || roadAttempt > 0) return;
    // Beside the way out nobody can come from the side.
    const Vec3 place = Owner()->LocalPosition();
    if (!Horizontal && std::abs(place.z + CarHalfLenth()) < 1 && place.x <= 2.5f) return;
    LookAlongRoad();
}

void PlayerControl::LookAlongRoad() {
    constexpr int mostAttempts = 9;
    if (++roadAttempt > mostAttempts || !RoadIsTaken()) {
        IsSwipe = true;
        return;
    }
    CLog::LogByColor(1, 0, 0, 1, Format("OnLeftCenterArea:{0}", roadAttempt + 1), Owner()->Name());
    Wait(0.1f);
    if (!std::exchange(roadBlockedFeedbackShown, true)) PlayLightBumpFeedback();
}

bool PlayerControl::RoadIsTaken() const {
    const Vec3 ahead = DriveWay(), side = Owner()->Right() * (moveDir < 0 ? 1.f : -1.f);  // from where the others come
    const float half = CarHalfLenth();
    return BoxWorld::Ray(Eye() - side + ahead * (half + 1), side, 2 * half + 1, LayConst::Cars()) ||
           BoxWorld::Ray(Eye() + side * 0.9f + ahead * (half + 0.1f), side, 1, LayConst::Cars()) ||
           BoxWorld::Ray(Eye() + ahead * half, ahead, 2, LayConst::Cars());
}

void PlayerControl::OnEnterRoadWithAstar() {
    if (sceneEffLoader) sceneEffLoader->ChangeEffDir(1);
    if (springs) springs->tailSwing = 1;
    StreetShow::Bends(*this);
    roadSoundId = StreetSound::Play(StreetSound::Road);
}

void PlayerControl::OnPathTargetReached() {
    AIMove->SetEnabled(false);
    // A long frame may have taken it past the gate unseen.
    if (GameManager* game = GameManager::Instance()) game->OnPlayerLeaveGate(*this);
    GameManager::UnRegisterCar(*this);
}

void PlayerControl::OnUnRegister() {
    StopEffects();
    trailShown = false;
    waitLeft = 0;
    if (roadSoundId != 0) UIAudioManager::Instance().StopParallelAudioByGUID(std::exchange(roadSoundId, 0));
}

}  // namespace Proj_Tavik
