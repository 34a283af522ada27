#include "games/parking/street/StreetShow.h"

#include "engine/anim/BodySprings.h"
#include "engine/anim/ClipPlayer.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/scene/Scenes.h"
#include "engine/world/BoxWorld.h"
#include "framework/data/audio/UIAudioManager.h"
#include "games/parking/data/Messages.h"
#include "games/parking/street/CarLook.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/LayConst.h"
#include "games/parking/street/NPCControl.h"
#include "games/parking/street/PlayerControl.h"
#include "games/parking/street/StreetSound.h"

using CommonGameModule::Burst;

namespace Proj_Tavik {

namespace {
constexpr int ArrowsAhead = 3;
constexpr float OnGround = 0.08f;
}  // namespace

void StreetShow::OnCreated() {
    instance = this;
    listeners.Add(Msg::LevelSuccess, Bind<&StreetShow::OnWon>(this));
    listeners.Add(Msg::LevelFail, Bind<&StreetShow::OnLost>(this));
    for (const char* message : {Msg::LevelContinue, Msg::OnLevelLoadFinish, Msg::ShowTravelUI})
        listeners.Add(message, Bind<&StreetShow::OnBoard>(this));
}

// --- cars ---

void StreetShow::Touched(PlayerControl& car) {
    StreetSound::Play(StreetSound::Tock);
    if (car.look) car.look->LightUp();
    if (!instance || !instance->arrows) return;
    instance->RunArrows(car, 1, 0);
    instance->RunArrows(car, -1, ArrowsAhead);
}

/// Only where it has room.
void StreetShow::RunArrows(PlayerControl& car, float way, int first) {
    const Vec3 ahead = car.Owner()->Forward() * way, middle = car.Owner()->Position();
    const float half = car.CarHalfLenth();
    for (float side : {-0.5f, 0.5f})
        if (BoxWorld::Ray(middle + Vec3(0, 0.3f, 0) + car.Owner()->Right() * side, ahead, half + 0.8f,
                          LayConst::Solid()))
            return;
    for (int i = 0; i < ArrowsAhead; ++i) {
        SceneObject* arrow = arrows->Child(first + i);
        if (!arrow) return;
        Tween::StopAll(arrow);
        arrow->SetActive(true);
        arrow->SetLocalScale(0);
        arrow->SetRotation(Quat::LookRotation(ahead));
        if (auto* renderer = arrow->GetBelow<MeshRenderer>(true); renderer && car.look)
            renderer->color = car.look->OwnColour();
        const Vec3 from = middle + ahead * (half + 0.5f + 0.8f * float(i)) + Vec3(0, OnGround, 0);
        Tween::Run(
            [arrow, from, ahead](float part) {
                arrow->SetPosition(from + ahead * (0.7f * part));
                arrow->SetLocalScale(2.6f * std::sin(Pi * std::min(1.f, 0.12f + part)));
            },
            0.32f)
            .SetDelay(0.035f * float(i))
            .SetEase(Ease::Linear)
            .Under(arrow)
            .OnComplete([arrow] { arrow->SetActive(false); });
    }
}

void StreetShow::Bumped(Vec3 at) {
    if (!instance) return;
    instance->lastOut = -1e9;  // a run of successes ends
    Burst(instance->stars.Get(), at, 6);
    const GameManager* game = GameManager::Instance();
    if (!game || !game->CamGo) return;
    instance->shake.Complete();
    instance->shake = PunchPosition(game->CamGo.Get(), Vec3(0.12f, 0.12f, 0), 0.2f, 3, 0.5f);
}

void StreetShow::Bends(PlayerControl& car) {
    if (!instance) return;
    Burst(
        instance->smoke.Get(),
        car.Owner()->Position() - car.Owner()->Forward() * (car.CarHalfLenth() * float(car.moveDir)) + Vec3(0, 0.3f, 0),
        3);
    instance->SingNext();
}

void StreetShow::SingNext() {
    constexpr double soon = 2.5;
    constexpr int tones = 6;  // after them a long row begins again below
    const double now = Clock::I().time;
    inRow = now - lastOut < soon ? inRow + 1 : 0;
    lastOut = now;
    GameFramework::UIAudioManager::PlayRising(StreetSound::Out, inRow % tones);
}

void StreetShow::Honked(const PlayerControl& car) {
    constexpr float seconds = 0.16f;
    SceneObject* fan = instance ? instance->strokes.Get() : nullptr;
    if (!fan) return;
    Tween::StopAll(fan);
    const Vec3 ahead = car.Owner()->Forward();
    fan->SetPosition(car.Owner()->Position() + ahead * (car.CarHalfLenth() + 0.2f) + Vec3(0, 0.8f, 0));
    fan->SetRotation(Quat::LookRotation(ahead));
    fan->SetActive(true);
    Tween::Run([fan](float part) { fan->SetLocalScale(0.5f + 0.5f * std::sin(Pi * (0.1f + 0.8f * part))); }, seconds)
        .Under(fan)
        .OnComplete([fan] { fan->SetActive(false); });
}

void StreetShow::DropIn() {
    const GameManager* game = GameManager::Instance();
    if (!instance || !game) return;
    std::vector<CommonGameModule::CarBody> cars;
    for (const auto& car : game->Cars())
        if (car) cars.push_back({car->carModel, car->springs});
    CommonGameModule::DropIn(cars);
    for (const float landing : {0.42f, 0.55f, 0.7f})
        Tween::Call([] { StreetSound::Play(StreetSound::Landing); }, landing).Under(instance.Get());
}

// --- won ---

void StreetShow::OnWon() {
    const GameManager* game = GameManager::Instance();
    if (!game || !game->CamGo) return;
    PlayerControl* last = nullptr;  // the hindmost of those on their way
    for (auto* car : Scenes::FindComponents<PlayerControl>())
        if (car->FollowsPath() && car->Owner()->Active() &&
            (!last || car->Owner()->Position().z < last->Owner()->Position().z))
            last = car;
    if (last) Feast(*last);
    auto* camera = game->mainCamera();
    if (!camera) return;
    closer.Complete();
    closer = Tween::Run([camera, view = camera->fieldOfView](
                            float part) { camera->fieldOfView = view * (1 - 0.06f * std::sin(Pi * part)); },
                        0.9f)
                 .SetEase(Ease::InOutSine)
                 .Under(camera);
}

void StreetShow::Feast(PlayerControl& last) {
    const Vec3 at = last.Owner()->Position();
    for (float side : {-1.8f, 1.8f}) Burst(paper.Get(), at + Vec3(side, 0.6f, 0), 28);
    const float speed = last.AIMove->speed;
    last.AIMove->speed = speed * 0.4f;  // in the air, for everybody to see
    Tween::Call(
        [car = Ref<PlayerControl>(&last), speed] {
            if (car) car->AIMove->speed = speed;
        },
        0.34f);
    if (SceneObject* body = last.carModel.Get()) {
        Tween::Run(
            [body](float part) {
                body->SetLocalPosition({0, 1.5f * std::sin(Pi * part), 0});
            },
            0.44f)
            .SetEase(Ease::Linear)
            .Under(body)
            .OnComplete([car = Ref<PlayerControl>(&last)] {
                if (!car || !instance) return;
                if (car->springs) car->springs->Boarded();
                Burst(instance->smoke.Get(), car->Owner()->Position(), 6);
            });
    }
    for (float after : {0.05f, 0.3f}) Tween::Call([] { StreetSound::Play(StreetSound::HappyHonk); }, after);
}

// --- lost ---

void StreetShow::OnLost() {
    const GameManager* game = GameManager::Instance();
    if (!game) return;
    StreetSound::Play(StreetSound::Sigh);
    float after = 0.1f;
    for (const auto& car : game->Cars()) {
        Tween::Call(
            [car] {
                if (!car || !instance) return;
                if (car->springs) car->springs->Kick({.height = -2.4f});
                Burst(instance->smoke.Get(),
                      car->Owner()->Position() + car->Owner()->Forward() * (car->CarHalfLenth() * 0.7f) +
                          Vec3(0, 1.1f, 0),
                      2);
            },
            after);
        after += 0.03f;
    }
    for (auto* person : Scenes::FindComponents<NPCControl>())
        if (auto* states = person->Owner()->GetBelow<ClipStates>())
            states->SetFlag("sad", true), mourners.push_back(states->Owner());
    gloom.Begin(sun.Get());
}

void StreetShow::OnBoard() {
    for (const auto& person : std::exchange(mourners, {}))
        if (person) person->Get<ClipStates>()->SetFlag("sad", false);
    gloom.End();
}

}  // namespace Proj_Tavik
