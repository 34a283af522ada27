#include "games/colourparking/street/GameManager.h"

#include "engine/device/Device.h"
#include "engine/input/PointerEvents.h"
#include "engine/world/BoxWorld.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/colourparking/data/Messages.h"
#include "games/colourparking/street/HintGuide.h"
#include "games/colourparking/street/LayConst.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/street/TipControl.h"
#include "games/colourparking/toolkit/AudioMediator.h"
#include "games/colourparking/toolkit/UIShowHelper.h"

using namespace GameFramework;

namespace Proj_Pelk {

// --- coming and going ---

void GameManager::OnFirstFrame() { Input::SetMultiTouch(true); }
void GameManager::OnDestroyed() { Input::SetMultiTouch(false); }

void GameManager::ResetGameState() {
    HintGuide::Of(*this).StopGuide();
    arriveOrderCounter = 0;
    HasTipOnlyOne = false;
    if (IsUsingItem) SetUsingItem(false, ConsumableItemType::None);  // what it was used on is gone
}

void GameManager::Dispose() {
    isPause = true;
    for (const auto& car : std::exchange(players, {}))
        if (car) car->OnUnRegister();
    waitPlayers.clear();
}

void GameManager::OnLevelLoadFinish(const std::vector<PlayerControl*>& cars) {
    players.assign(cars.begin(), cars.end());
    hiddenColorPlayers.clear();
    std::copy_if(players.begin(), players.end(), std::back_inserter(hiddenColorPlayers),
                 [](const auto& car) { return !car->showColor; });
    waitPlayers.clear();
    MsgDispatcher::SendMessage(Msg::HideMaskView);
}

/// Parts of a frame: whatever the frame rate or the time scale, nobody drives through another car.
void GameManager::OnUpdate() {
    for (const Touch& touch : Input::Touches())
        if (touch.phase == TouchPhase::Began) OnTouchBegin(touch);
    if (IsPause()) return tapped.clear();
    sinceTap += Clock::I().unscaledDelta;
    CarryOutTaps();
    constexpr float longest = 0.02f;
    BoxWorld::MoveInParts(Clock::I().delta, longest, [this](float part) {
        for (const auto& car : std::vector(players))
            if (car && car->Owner()->Active()) car->Step(part);
    });
}

Vec2 GameManager::WorldToLocalPos(const SceneObject& rectangle, Vec3 point) const {
    const Camera* camera = mainCamera();
    if (!camera) return {};
    const Vec3 screen = camera->WorldToScreen(point);
    return ScreenToLocal(rectangle, {screen.x, screen.y}, UIModule::I().UICamera.Get());
}

// --- flow ---

void GameManager::ContinueGame(bool checkEnd) {
    isPause = false;
    if (checkEnd) CheckEnd();
}

void GameManager::CheckEnd() {
    if (!IsPause() && players.empty()) GameEnd(true);
}

void GameManager::GameEnd(bool win) {
    isPause = true;
    ResetWaitPlayers();
    SetUsingItem(false, ConsumableItemType::None);
    TipControl::I().HideTip();
    if (gameMode != GameMode::Normal) return;
    for (const char* offer : {"MainShopUI", "ItemBuyUI"}) UIModule::I().CloseForName(offer);  // opened while cars drove
    if (win) {
        UIModuleHelp::CloseAllWithUIWindow();
        MsgDispatcher::SendMessage(Msg::LevelSuccess);
        AudioMediator::Play(Sound::Win);
    } else {
        UIModuleHelp::CloseAllWithUIWindow("GameUI");
        MsgDispatcher::SendMessage(Msg::HideMaskView);
        AudioMediator::Play(Sound::Lost);
        MsgDispatcher::SendMessage(Msg::LevelFail);
    }
}

// --- taps ---

/// The second tap on a button that has closed its window isn't meant for the car behind it.
bool GameManager::MeansAButton(const Touch& touch) {
    constexpr double secondTap = 0.4;
    const double now = Clock::I().unscaledTime;
    if (Pointers::OverCanvas(touch.id)) {
        lastOnCanvas = touch.position;
        lastOnCanvasAt = now;
        return true;
    }
    return now < lastOnCanvasAt + secondTap && Distance(touch.position, lastOnCanvas) < Device::ScreenSize().x / 9;
}

void GameManager::OnTouchBegin(const Touch& touch) {
    if (MeansAButton(touch) || IsPause()) return;
    PlayerControl* car = CarAt(touch.position);
    if (car && std::find(tapped.begin(), tapped.end(), car) == tapped.end()) tapped.emplace_back(car);
}

PlayerControl* GameManager::CarAt(Vec2 screen) const {
    const Camera* camera = mainCamera();
    if (!camera) return nullptr;
    const auto ray = camera->ScreenToRay(screen);
    if (const BoxHit hit = BoxWorld::Ray(ray.origin, ray.direction, 1000, LayConst::Solid()))
        return hit.Get<PlayerControl>();
    // The smallest cars are 2.3 wide. With this on both sides they are as wide as a fingertip, a ninth of the street.
    constexpr float beside = 0.8f;
    BoxHit nearest;
    for (const float height : {0.f, 2.f}) {  // bumpers are seen nearest from below, roofs from above
        const Vec3 point = ray.origin + ray.direction * ((height - ray.origin.y) / ray.direction.y);
        BoxHit hit;
        BoxWorld::Sphere(point, beside, {&hit, 1}, 1 << LayConst::playerLay(), Triggers::Ignore);
        if (hit && (!nearest || hit.distance < nearest.distance)) nearest = hit;
    }
    return nearest.Get<PlayerControl>();
}

/// One after another: the cars of quick fingers leave in the order of the taps. A pause in frames would last for
/// seconds where the phone is slow.
void GameManager::CarryOutTaps() {
    constexpr float interval = 0.25f;
    while (!tapped.empty() && sinceTap >= interval && !IsPause()) {
        const Ref<PlayerControl> car = tapped.front();
        tapped.erase(tapped.begin());
        if (!car || !car->StayInParkingArea()) continue;
        sinceTap = 0;
        Tap(*car);
    }
}

void GameManager::Tap(PlayerControl& car) {
    if (IsUsingItem && curUseItem != ConsumableItemType::None) {
        if (curUseItem == ConsumableItemType::RemoveCar) MsgDispatcher::SendMessage(Msg::MoveCarToVipParking, {&car});
        return;
    }
    AudioMediator::Play(Sound::Tap);
    car.On_SwipeStart();
    car.On_Swipe();
    MsgDispatcher::SendMessage(Msg::UpdateGuide);
    MsgDispatcher::SendMessage(Msg::SetInitState, {false});
}

// --- what cars tell ---

void GameManager::UnRegisterPlayer(PlayerControl& car) {
    car.OnUnRegister();
    std::erase(players, &car);
    RemoveWaitPlayers(car);
    CheckEnd();
}

void GameManager::AddWaitPlayers(PlayerControl& car) {
    if (std::find(waitPlayers.begin(), waitPlayers.end(), &car) == waitPlayers.end()) waitPlayers.emplace_back(&car);
}
void GameManager::RemoveWaitPlayers(PlayerControl& car) { std::erase(waitPlayers, &car); }
bool GameManager::NeedWait(const PlayerControl& car) const {
    return waitPlayers.empty() || waitPlayers.front() != &car;
}

void GameManager::OnPlayerMove() { scope.Start(RevealFreeCars()); }

Routine GameManager::RevealFreeCars() {
    co_await Seconds(0.1);
    if (gameMode != GameMode::Normal) co_return;
    for (const auto& car : std::vector(hiddenColorPlayers))
        if (car && !car->showColor && car->CheckWhetherMoveToRoad()) car->ShowCarColor();
}

// --- props ---

void GameManager::SetUsingItem(bool usingItem, ConsumableItemType item) {
    IsUsingItem = usingItem;
    curUseItem = item;
    MsgDispatcher::SendMessage(Msg::UpdatePropBtn);
    MsgDispatcher::SendMessage(Msg::UpdateConveyor, {usingItem});
}

bool GameManager::CheckUseRemoveCarProp() const {
    return std::any_of(players.begin(), players.end(),
                       [](const auto& car) { return car && car->Owner()->Active() && car->Idles(); });
}

/// Each car with the first behind it that has its size and another colour; nobody takes part twice.
std::vector<std::pair<PlayerControl*, PlayerControl*>> GameManager::ColourSwaps() const {
    std::vector<std::pair<PlayerControl*, PlayerControl*>> pairs;
    std::vector<PlayerControl*> standing;
    for (const auto& car : players)
        if (car && car->Idles()) standing.push_back(car.Get());
    std::vector<bool> taken(standing.size());
    for (size_t i = 0; i < standing.size(); ++i)
        for (size_t j = i + 1; j < standing.size() && !taken[i]; ++j) {
            if (taken[j] || standing[i]->modelConfig->car_size != standing[j]->modelConfig->car_size ||
                standing[i]->carColorId == standing[j]->carColorId)
                continue;
            taken[i] = taken[j] = true;
            pairs.emplace_back(standing[i], standing[j]);
        }
    return pairs;
}

void GameManager::RefreshCarColorProp() {
    for (const auto& [one, other] : ColourSwaps()) {
        const int colour = one->carColorId;
        one->SetColour(other->carColorId);
        other->SetColour(colour);
    }
}

void GameManager::ShowFirstGuide() { HintGuide::Of(*this).Show(); }

}  // namespace Proj_Pelk
