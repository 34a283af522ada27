#include "games/colourparking/street/CarPortMono.h"

#include "engine/scene/SceneObject.h"
#include "engine/world/BoxWorld.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/street/LayConst.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/toolkit/AudioMediator.h"

using GameFramework::MsgDispatcher;

namespace Proj_Pelk {

void CarPortMono::OnEnabled() {
    MsgDispatcher::AddEventListener(Msg::CheckCarPortHasCar, Bind<&CarPortMono::OnCheckCarPortHasCar>(this));
}

void CarPortMono::OnDisabled() {
    MsgDispatcher::RemoveEventListener(Msg::CheckCarPortHasCar, Bind<&CarPortMono::OnCheckCarPortHasCar>(this));
}

void CarPortMono::Init(const std::vector<PlayerControl*>& cars, float byHalfLengths) {
    rollsOut = byHalfLengths;
    heldCars.assign(cars.begin(), cars.end());
    released = nullptr;
    ShowCount();
    // The player reads it, whichever way the port looks.
    if (txt_carCount) txt_carCount->Owner()->Parent()->SetRotation(Quat::Euler({90, 0, 0}));
}

void CarPortMono::ShowCount() {
    if (txt_carCount) txt_carCount->SetText(ToText(heldCars.size()));
}

void CarPortMono::CheckCarPortHasCar() {
    firstCheck.Stop();
    firstCheck = StartRoutine(CheckSoon());
}

Routine CarPortMono::CheckSoon() {
    co_await RealSeconds(2);
    OnCheckCarPortHasCar();
}

void CarPortMono::OnCheckCarPortHasCar() {
    // Until it is on the road the last one may bump and come home, and its place isn't free.
    if (released && released->StayInParkingArea()) return;
    if (heldCars.empty() || !heldCars.front() || IsExitBlocked(*heldCars.front())) return;
    CLog::Log(Format("检测车库是否还有车,车库id:{0}车库车辆数:{1}", id, heldCars.size()));
    released = heldCars.front();
    heldCars.pop_front();
    ShowCount();
    AudioMediator::Play(Sound::Gate);
    AudioMediator::Vibrate(Haptic::MediumImpact);
    released->Owner()->SetActive(true);
    released->RollOut(Owner()->Forward() * (released->CarHalfLenth() * rollsOut));
}

bool CarPortMono::IsExitBlocked(const PlayerControl& car) const {
    const float far = car.CarHalfLenth() * 3.2f;
    const Vec3 eye = Owner()->Position() + Vec3(0, 1, 0), side = Owner()->Right() * (0.8f * car.boardScale);
    const int cars = 1 << LayConst::playerLay();
    return BoxWorld::Ray(eye - side, Owner()->Forward(), far, cars, Triggers::Ignore) ||
           BoxWorld::Ray(eye + side, Owner()->Forward(), far, cars, Triggers::Ignore);
}

}  // namespace Proj_Pelk
