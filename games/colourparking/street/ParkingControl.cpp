#include "games/colourparking/street/ParkingControl.h"

#include "engine/canvas/Canvas.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/data/UserDataManager.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/toolkit/AudioMediator.h"

using namespace GameFramework;

namespace Proj_Pelk {

namespace {
constexpr int UnlockEffect = 6;
}  // namespace

// --- one spot ---

void SpotVideoBtn::Click() {
    if (!GameManager::Instance()->IsPause()) UIVideoBtn::Click();
}

void ParkingMono::OnCreated() {
    lockedLook = Owner()->Find("Locked");
    SceneObject* canvas = Owner()->Find("parkingCanvas");
    if (!canvas) return;
    if (auto* drawn = canvas->Get<Canvas>(); drawn && GameManager::Instance())
        drawn->camera = GameManager::Instance()->mainCamera();
    desText = canvas->GetBelow<Text>(true);
    watchAdButton = canvas->GetBelow<SpotVideoBtn>(true);
    if (!watchAdButton) return;
    watchAdButton->AddVideoBtnEvent([](bool) { AudioMediator::PlayClickAudio(); });
    watchAdButton->AddVideoPlayCallBack(scope.Guard([this](bool watched) {
        if (watched) UnlockWatchAdParking();
    }));
}

void ParkingMono::InitData(const ParkingCarConfig& row, SceneObject* marker) {
    id = row.id;
    parkingConfig = &row;
    vipMarker = marker;
    ResetData();
}

void ParkingMono::ResetData() {
    LeaveParking();
    unlockedByAd = false;
    RefreshLock();
}

ParkingUnlockType ParkingMono::Lock() const {
    return static_cast<ParkingUnlockType>(DataManagerPool::GetModel<UserDataManager>()->ParkingUnlockState(id));
}

bool ParkingMono::CheckCanWatchAndLevelUnlock() const {
    return Lock() == ParkingUnlockType::Unlock || (Lock() == ParkingUnlockType::WatchAD && unlockedByAd);
}

void ParkingMono::UnlockWatchAdParking() {
    unlockedByAd = true;
    EffectModule::I().Show(UnlockEffect, Owner());
    AudioMediator::Play(Sound::Unlocked);
    RefreshLock();
    MsgDispatcher::SendMessage(Msg::SetInitState, {false});
}

void ParkingMono::ShowVipMarker(bool shown) {
    if (vipMarker) vipMarker->SetActive(shown);
}

void ParkingMono::RefreshLock() {
    ShowVipMarker(false);
    if (watchAdButton) watchAdButton->Owner()->SetActive(CheckCanWatchAdToUnlock());
    const bool waitsForLevel = Lock() == ParkingUnlockType::LevelPassUnlock;
    if (desText) {
        desText->Owner()->SetActive(waitsForLevel);
        if (waitsForLevel) desText->SetText(LangText("ParkingMono.Des2", parkingConfig->unlock_condition));
    }
    if (lockedLook) lockedLook->SetActive(waitsForLevel || CheckCanWatchAdToUnlock());
}

void ParkingMono::GetParking(PlayerControl& reserving) {
    hasCar = true;
    car = &reserving;
}

void ParkingMono::EnterParking() {
    CarIsArrive = true;
    CLog::Log(Format("进入停车位:{0}车辆id:{1}", id, car ? car->carId : 0));
}

void ParkingMono::LeaveParking() {
    if (hasCar) CLog::Log("LeaveParking-------驶出停车位:" + ToText(id));
    hasCar = CarIsArrive = false;
    car = nullptr;
}

// --- all spots ---

void ParkingControl::InitParkings(SceneObject* vipMarker) {
    parkingMonos.clear();
    for (const auto& [id, row] : ConfigMgr::Instance().dicParkingCar) {
        SceneObject* place = Owner()->Child(static_cast<int>(parkingMonos.size()));
        if (!place) {
            CLog::Error("There is no place for the parking spot " + ToText(id));
            break;
        }
        const bool vip = row.unlockType == static_cast<int>(ParkingUnlockType::VipUnlock);
        auto* spot = place->GetOrAdd<ParkingMono>();
        spot->InitData(row, vip ? vipMarker : nullptr);
        if (vip) vipParking = spot;
        parkingMonos.emplace_back(spot);
    }
}

int ParkingControl::GetFreeParkingCount() const {
    return static_cast<int>(std::count_if(parkingMonos.begin(), parkingMonos.end(),
                                          [](const auto& spot) { return spot->CheckToParking(); }));
}

ParkingMono* ParkingControl::GetParking(PlayerControl& car) {
    for (const auto& spot : parkingMonos) {
        if (!spot->CheckToParking()) continue;
        spot->GetParking(car);
        CLog::Log("获取可用停车位:" + ToText(spot->id));
        return spot.Get();
    }
    CLog::Error("当前没有停车位!");
    return nullptr;
}

ParkingMono* ParkingControl::GetVipParking(PlayerControl& car) {
    if (!vipParking) return nullptr;
    vipParking->GetParking(car);
    vipParking->ShowVipMarker(true);
    EffectModule::I().Show(UnlockEffect, vipParking->Owner());
    return vipParking.Get();
}

bool ParkingControl::NoneFreeAndAllCarArriveParking() const {
    return std::none_of(parkingMonos.begin(), parkingMonos.end(), [](const auto& spot) {
        return spot->CheckToParking() || (spot->hasCar && !spot->CarIsArrive);
    });
}

int ParkingControl::GetFreeParkingAndCarIsArriveCount() const {
    return static_cast<int>(std::count_if(parkingMonos.begin(), parkingMonos.end(), [](const auto& spot) {
        return spot->CheckCanWatchAndLevelUnlock() && !spot->CarIsArrive;
    }));
}

bool ParkingControl::CanGoOn() const {
    return !NoneFreeAndAllCarArriveParking() ||
           std::any_of(parkingMonos.begin(), parkingMonos.end(),
                       [](const auto& spot) { return spot->car && spot->car->CheckAllPersonInCar(); });
}

ParkingMono* ParkingControl::FirstForVideo() const {
    for (const auto& spot : parkingMonos)
        if (spot->CheckCanWatchAdToUnlock()) return spot.Get();
    return nullptr;
}

void ParkingControl::UnlockWatchAdParking() {
    if (ParkingMono* spot = FirstForVideo()) spot->UnlockWatchAdParking();
}

}  // namespace Proj_Pelk
