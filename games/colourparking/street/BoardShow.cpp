#include "games/colourparking/street/BoardShow.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/street/CarLook.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/toolkit/AudioMediator.h"

using CommonGameModule::Burst;
using GameFramework::MsgDispatcher;

namespace Proj_Pelk {

void BoardShow::OnCreated() {
    instance = this;
    MsgDispatcher::AddEventListener(Msg::LevelFail, Bind<&BoardShow::OnLost>(this));
    for (const char* message : {Msg::LevelContinue, Msg::StartLevelInit})
        MsgDispatcher::AddEventListener(message, Bind<&BoardShow::OnBoard>(this));
}

void BoardShow::OnDestroyed() {
    MsgDispatcher::RemoveEventListener(Msg::LevelFail, Bind<&BoardShow::OnLost>(this));
    for (const char* message : {Msg::LevelContinue, Msg::StartLevelInit})
        MsgDispatcher::RemoveEventListener(message, Bind<&BoardShow::OnBoard>(this));
}

void BoardShow::Bumped(Vec3 at) {
    if (!instance) return;
    Burst(instance->stars.Get(), at, 5);
    instance->shake.Complete();
    instance->shake = PunchPosition(GameManager::Instance()->CamGo.Get(), {0.14f, 0, 0.14f}, 0.2f, 3, 0.5f);
}

void BoardShow::Feast(const PlayerControl& last) {
    if (!instance) return;
    for (const float side : {-2.5f, 2.5f})
        Burst(instance->paper.Get(), last.Owner()->Position() + Vec3(side, 1.5f, 0), 28);
    Tween::Call([] { AudioMediator::Play(Sound::FullCar); }, 0.3f);
}

void BoardShow::DropIn() {
    std::vector<CommonGameModule::CarBody> cars;
    for (const auto& car : GameManager::Instance()->Cars())
        if (car->Owner()->Active() && car->where == PlayerControl::Where::Standing)
            cars.push_back({car->look->Owner(), car->look->Springs()});
    CommonGameModule::DropIn(cars);
}

void BoardShow::OnLost() {
    gloom.Begin(sun.Get());
    float after = 0.05f;
    for (const auto& car : GameManager::Instance()->Cars()) {
        if (car->where != PlayerControl::Where::Parked) continue;
        Tween::Call(
            [this, car] {
                if (!car) return;
                car->look->Springs()->Kick({.height = -2.4f});
                Burst(steam.Get(), car->Owner()->Position() + Vec3(0, 3, car->CarHalfLenth() * 0.8f), 3);
            },
            after)
            .Under(this);
        after += 0.045f;
    }
}

}  // namespace Proj_Pelk
