#include "games/parking/street/GameManager.h"

#include "common/statistics/GameStatistics.h"
#include "engine/anim/BodySprings.h"
#include "engine/scene/SceneObject.h"
#include "engine/world/BoxWorld.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"
#include "games/parking/street/BoardInput.h"
#include "games/parking/street/BoardMode.h"
#include "games/parking/street/GuideFinger.h"
#include "games/parking/street/LevelLoader.h"
#include "games/parking/street/LevelResults.h"
#include "games/parking/street/NPCControl.h"
#include "games/parking/street/PlayerControl.h"
#include "games/parking/street/ShownGame.h"
#include "games/parking/street/UpDownObstacle.h"

using namespace GameFramework;
using Statistics = CommonGameModule::GameStatisticsExpansion;

namespace Proj_Tavik {

// --- coming and going ---

GameManager* GameManager::Instance() { return instance.Get(); }

void GameManager::OnCreated() {
    instance = this;
    limits.stepsChanged = [this] {
        if (const char* message = Mode().facts.stepsChanged) MsgDispatcher::SendMessage(message);
    };
    limits.timeChanged = [this] { MsgDispatcher::SendMessage(Mode().facts.timeChanged); };
    limits.ranOut = [this] {
        MsgDispatcher::SendMessage(Msg::ShowMaskView);
        scope.Start(LastStepCheck());
    };
    listeners.Add(Msg::OnFullScreenUIClose, Bind<&GameManager::OnUncovered>(this));
}

void GameManager::OnFirstFrame() {
    const ConfigMgr& tables = Tables();
    upDownInterval = float(tables.settingConfig.UpDownInterval);
    PlayerControl::sensitive = 0.1f * float(tables.Constant(ConstantConfig::SwipeThreshold, 60));
    if (const ISkin* trail = tables.Skin(User().GetUseSkinIDWithSkinType(SkinTP::Trail)))
        curTWEffName = trail->skin_attribute;
    listeners.Add(Msg::OnSwicthTWEff, Bind<&GameManager::OnSwicthTWEff>(this));
}

void GameManager::OnDestroyed() {
    listeners.Clear();
    if (instance == this) instance = nullptr;
}

BoardInput& GameManager::Input() const { return *Owner()->GetOrAdd<BoardInput>(); }
GuideFinger& GameManager::Guide() const { return *Owner()->GetOrAdd<GuideFinger>(); }

Camera* GameManager::mainCamera() const { return CamGo ? CamGo->Get<Camera>() : nullptr; }
Camera* GameManager::travelCamera() const { return TravelCameraGo ? TravelCameraGo->Get<Camera>() : nullptr; }

void GameManager::ChangeCamera(bool travel) {
    if (CamGo) CamGo->SetActive(!travel);
    if (CarTravelTransform) CarTravelTransform->SetActive(travel);
}

void GameManager::SetCameraPos(Vec3 position) {
    if (CamGo) CamGo->SetPosition(position);
}

// --- the board ---

void GameManager::SetLevel(BoardMode& newMode, int id, int steps, float seconds) {
    mode = &newMode;
    levelID = id;
    lastStepCheckOn = false;
    limits.Begin(Mode().facts.limits, steps, seconds);
}

void GameManager::SetGameMode(BoardMode& newMode) {
    mode = &newMode;
    lastStepCheckOn = false;
    limits.Await();
}

GameMode GameManager::gameMode() const { return mode ? *mode->facts.rules : GameMode::Normal; }

void GameManager::Dispose() {
    isPause = true;
    levelLoaded = false;
    lastStepCheckOn = false;
    for (const Ref<PlayerControl>& car : std::exchange(carList, {}))
        if (car) car->OnUnRegister();
    frozenCars.clear();
    hitNpcCar = nullptr, hitNpc = nullptr;
    isPushBus = busIsArriveTarget = false;
}

void GameManager::LeaveBoard() { levelLoaded = lastStepCheckOn = false; }

void GameManager::OnLevelLoadFinish(const std::vector<PlayerControl*>& cars,
                                    const std::vector<UpDownObstacle*>& barriers) {
    levelLoaded = true;
    carList.assign(cars.begin(), cars.end());
    upDownObstacles.assign(barriers.begin(), barriers.end());
    collisionLimitCars.clear();
    isTween = false;
    isNotHitToFinishLevel = true;
    upDownElapsed = 0;
    MsgDispatcher::SendMessage(Msg::HideMaskView);
}

void GameManager::OnUpdate() {
    if (IsPause()) return;
    const float delta = Clock::I().delta;
    constexpr float longest = 0.1f;
    BoxWorld::MoveInParts(delta, longest, [this](float part) {
        if (IsPause()) return;
        // By place: a car may leave the list while it is stepped.
        for (size_t i = 0; i < carList.size(); ++i)
            if (carList[i]) carList[i]->Step(part);
    });
    if (IsPause()) return;  // somebody was hit
    if (!isPushBus) limits.Tick(delta);
    StepBarriers();
    CheckEnd();  // the last car may have left behind a window
}

void GameManager::StepBarriers() {
    if (upDownElapsed >= upDownInterval && !isTween) {
        upDownElapsed = 0;
        for (const auto& barrier : upDownObstacles)
            if (barrier) barrier->UpDownTween(obstaclesUp);
        obstaclesUp = !obstaclesUp;
    }
    upDownElapsed += Clock::I().delta;
}

// --- flow ---

void GameManager::ContinueGame(bool checkEnd) {
    if (ShownGame::InCity()) return;
    isPause = false;
    if (checkEnd) CheckEnd();
}

void GameManager::StopTime() {
    const GameManager* game = Instance();
    if (!ShownGame::InCity() && game && game->TotalCars() > 0) ReportMediator::ReportGamePuase();
}

void GameManager::OnUncovered() {
    if (ReportMediator::IsPaused()) ReportMediator::ReportGameContinue();
}

void GameManager::PauseGameShowPauseUI() { UIModuleHelp::Open("GamePauseNewUI"); }

void GameManager::CheckEnd() {
    if (!IsPause() && (TotalCars() == 0 || busIsArriveTarget)) GameEnd();
}

void GameManager::GameEnd() {
    isPause = true;
    lastStepCheckOn = false;
    if (!CamGo || !levelLoaded || Mode().facts.playsItself) return;
    if (const auto reason = limits.LostWhenEmpty()) return Fail(*reason);
    levelLoaded = false;
    limits.StopClock();
    LevelResults::Win(*this);
}

void GameManager::Fail(ChallengeFialReason reason) {
    if (!levelLoaded || Mode().facts.playsItself) return;
    lastStepCheckOn = false;
    LevelResults::Lose(*this, reason);
}

bool GameManager::AnyCarInMotion() const {
    return std::any_of(carList.begin(), carList.end(), [](const auto& car) { return car && car->InMotion(); });
}

bool GameManager::ResultIsShown() {
    for (const char* screen : {"GameChallengeSuccessUI", "VActivityEndUI", "tavik_GameComplete_01UI",
                               "tavik_GameComplete_02UI", "ChestUI", "TravelSuccessUI"})
        if (UIModuleHelp::Get(screen)) return true;
    return false;
}

/// Steps or time ran out: it is lost only if cars are left when all have come to rest. A window that was tapped just
/// before halts them, so taps must come back until it has closed.
Routine GameManager::LastStepCheck() {
    if (std::exchange(lastStepCheckOn, true)) co_return;  // one that waits already decides
    co_await NextFrame();
    while (lastStepCheckOn && (IsPause() || AnyCarInMotion())) {
        if (IsPause()) {
            MsgDispatcher::SendMessage(Msg::HideMaskView);
            co_await Until([this] { return !IsPause() || !lastStepCheckOn; });
            if (!lastStepCheckOn) co_return;
            MsgDispatcher::SendMessage(Msg::ShowMaskView);
        }
        co_await NextFrame();
    }
    MsgDispatcher::SendMessage(Msg::HideMaskView);
    if (!lastStepCheckOn) co_return;
    co_await Seconds(0.1);
    if (!std::exchange(lastStepCheckOn, false) || ResultIsShown()) co_return;
    const auto reason = limits.LostAtRest();
    if (!reason) co_return;
    CLog::LogByColor(1, 0, 0, 1, Format("{0} {1}", EnumName(gameMode()), EnumName(*reason)));
    Fail(*reason);
}

// --- what cars tell ---

void GameManager::OnPlayerMove() { limits.Moved(); }

void GameManager::AddImpactPlayer() {
    Tasks().AddTaskProgress(TaskTp::ImpactCar, 1);
    Statistics::AddEventCount(Stat::ImpactCar, 1);
}

void GameManager::AddImpactObs() {
    Tasks().AddTaskProgress(TaskTp::ImpactOBS, 1);
    Statistics::AddEventCount(Stat::ImpactObstacle, 1);
}

void GameManager::OnCarEnterRoadWithAstar(PlayerControl& car) {
    Mode().OnCarOnRoad(*this, car);
    const bool allDriveOut =
        std::none_of(carList.begin(), carList.end(), [](const auto& each) { return each && each->EnabledSelf(); });
    if (allDriveOut && Mode().facts.clockSparesLast) limits.StopClock();
}

void GameManager::OnPlayerLeaveGate(PlayerControl& car) {
    if (std::find(carList.begin(), carList.end(), &car) == carList.end()) return;
    const int size = car.modelConfig ? car.modelConfig->car_size : 0;
    if (size == 1 || size == 3) Statistics::AddEventCount(Stat::CarOutBySize, size, 1);
    if (size == 3) Tasks().AddTaskProgress(TaskTp::OutBigCar, 1);
    Tasks().AddTaskProgress(TaskTp::OutCar, 1);
    Statistics::AddEventCount(Stat::CarOut, 1);
    UnRegisterPlayer(car);
}

void GameManager::UnRegisterPlayer(PlayerControl& car) {
    if (const auto at = std::find(carList.begin(), carList.end(), &car); at != carList.end()) {
        busIsArriveTarget |= car.isBus;
        car.OnUnRegister();
        carList.erase(at);
    }
    CheckEnd();
}

void GameManager::UnRegisterCar(PlayerControl& car) {
    car.Owner()->SetActive(false);
    if (GameManager* game = Instance()) game->UnRegisterPlayer(car);
}

// --- an accident, and another chance ---

void GameManager::HitNPC(PlayerControl& car, NPCControl& person) {
    PauseGame();
    MsgDispatcher::SendMessage(Msg::DisabledLuckyDrawBtn, {false});
    lastStepCheckOn = false;
    hitNpcCar = &car, hitNpc = &person;
    hitNpcPlayerPos = car.Owner()->Position();
}

void GameManager::HitNPCFail() {
    isPause = true;
    if (ShownGame::InCity()) return;
    CLog::LogByColor(1, 0, 0, 1, Format("HitNPC,gameMode:{0}", EnumName(gameMode())));
    Fail(ChallengeFialReason::HitNPC);
    frozenCars.clear();
    for (const auto& car : carList) {
        if (!car) continue;
        if (car != hitNpcCar && car->FollowsPath()) frozenCars.push_back(car);
        if (car->AIMove) car->AIMove->SetEnabled(false);
    }
}

void GameManager::Revive() {
    if (ChallengeFailReason == ChallengeFialReason::HitNPC && hitNpcCar) {
        if (hitNpcCar->boxCollider) hitNpcCar->boxCollider->SetEnabled(true);
        hitNpcCar->SetEnabled(true);
        hitNpcCar->Owner()->SetPosition(hitNpcPlayerPos);
        if (hitNpc) hitNpc->ComeBack();
        hitNpcCar = nullptr, hitNpc = nullptr;
    }
    for (const auto& car : std::exchange(frozenCars, {}))
        if (car && car->AIMove) car->AIMove->SetEnabled(true);
    if (const auto reason = limits.LostAfterRevive()) Fail(*reason);
}

// --- cars for special purposes: chosen also while the street is hidden, as a restart does ---

SceneObject* GameManager::GetRandomCar() const {
    std::vector<SceneObject*> cars;
    for (const auto& car : carList)
        if (car && car->Owner()->ActiveSelf() &&
            std::find(collisionLimitCars.begin(), collisionLimitCars.end(), car->Owner()) == collisionLimitCars.end())
            cars.push_back(car->Owner());
    return cars.empty() ? nullptr : RandomHelper::Random(cars);
}

std::pair<SceneObject*, bool> GameManager::GetBus() const {
    for (const auto& car : carList)
        if (car && car->isBus) return {car->Owner(), car->Horizontal};
    return {nullptr, false};
}

const std::vector<Ref<SceneObject>>& GameManager::GetNewCollisionLimitCar(const SceneObject* butThat) {
    collisionLimitCars.clear();
    std::vector<SceneObject*> cars;
    for (const auto& car : carList)
        if (car && car->Owner()->ActiveSelf() && car->Owner() != butThat) cars.push_back(car->Owner());
    if (cars.empty()) return collisionLimitCars;
    const int wanted = RandomHelper::Random(4, 7), count = int(cars.size());
    for (int place : RandomHelper::Randoms(wanted < count ? wanted : count - 1, 0, count).value_or(std::vector<int>()))
        collisionLimitCars.push_back(cars[size_t(place)]);
    return collisionLimitCars;
}

void GameManager::RemoveCollisionLimitCar(const SceneObject& car) {
    std::erase_if(collisionLimitCars, [&](const auto& one) { return one == &car; });
}

}  // namespace Proj_Tavik
