#include "games/parking/flow/LevelControl.h"

#include "engine/tween/Tween.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/resources/ResLoadHelper.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/ProcessControl.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/LevelEvents.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/player/Reports.h"
#include "games/parking/player/TryOut.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/GameSceneBuilder.h"
#include "games/parking/street/LevelLoader.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/AppInfoManager.h"

using namespace GameFramework;

namespace Proj_Tavik::level {

// --- coming and going ---

void LevelControl::OnInit() {
    TakeRecords();
    User().OpenPurse();
    ChallengeLevelCount = int(Tables().dicChallengeLevel.Count());
    levelLoader = New<LevelLoader>();
    gameModeControl = New<GameModeController>();
    gameModeControl->Init();
    MsgDispatcher::AddEventListener(Msg::Selectlevel, Bind<&LevelControl::OnSelectlevel>(this));
    MsgDispatcher::AddEventListener(Msg::ChangeSceneSkin, Bind<&LevelControl::OnChangeSceneSkin>(this));
    isShowReplayInsert = ZephSDK::AppInfoManager::GetOnlineConfigParams("ShowReplayInsert") == "1";
    if (!ZephSDK::AppInfoManager::Instance().IsInstallVersion()) SkipGuidesOfOldPlayers();
    AskForBossAgain();
}

void LevelControl::SkipGuidesOfOldPlayers() {
    UserData& user = User().userData;
    if (Setting().UnLockChallengeGuide < GetlevelID()) user.isFinishChallengeGuide = true;
    if (Setting().UnLockTaskGuide < GetlevelID()) user.isFinishTaskGuide = true;
}

void LevelControl::Updata(float elapseSeconds, float) {
    if (insertAllowed) return;
    insertCoolDown -= elapseSeconds;
    insertAllowed = insertCoolDown <= 0;
}

void LevelControl::OnDispose() {
    MsgDispatcher::RemoveEventListener(Msg::Selectlevel, Bind<&LevelControl::OnSelectlevel>(this));
    MsgDispatcher::RemoveEventListener(Msg::ChangeSceneSkin, Bind<&LevelControl::OnChangeSceneSkin>(this));
    if (gameModeControl) gameModeControl->Dispose();
    DestroyNow(gameModeControl), DestroyNow(levelLoader);
    ProcessControl::ClearProcessControl();
    PopUIManger::Dispose();
    Drop();
}

void LevelControl::OnSelectlevel(const Args& args) {
    const int level = std::max(1, args[0].As<int>(1));
    MsgDispatcher::SendMessage(Msg::ResetLevelState);
    mlevelDatamanager->Jump(level);
    CurrentID = level;
    StartLevel();
    LevelEvents::TellAll(&LevelEvents::OnRoadLevelChosen);
}

// --- what is played ---

GameModeStateBase& LevelControl::Mode() const { return gameModeControl->Current(); }
Tavik_MineGameModel LevelControl::GetCurrentGameMode() const {
    return gameModeControl ? Mode().facts.mode : Tavik_MineGameModel::None;
}

const LevelConfig* LevelControl::GetCurrentLevelConfig() const {
    if (Mode().facts.isOnRoad) return Tables().dicLevel.Find(Mode().GetLoopLevelID(GetlevelID()));
    Log::Error("GetCurrentLevelConfig is null:0");
    return nullptr;
}

const HardLevelConfig* LevelControl::GetEasyHardLevelConfig(int id) const {
    const auto* row = Tables().dicHardLevel.Find(id);
    if (!row) Log::Error(Format("EasyHardLevelConfig不存在:{0}", id));
    return row;
}

const BusChallengeLevelConfig* LevelControl::GetBusChallengeLevelConfig(int id) const {
    const auto& rows = Tables().dicBusChallengeLevel;
    const int count = int(rows.Count());
    const int loopId = id > count && count > 0 ? (id - 1) % count + 1 : id;
    CLog::Log(Format("GetBusChallengeLevelConfig,id:{0} LoopID:{1}", id, loopId));
    const auto* row = rows.Find(loopId);
    if (!row) Log::Error(Format("Bus挑战配置不存在,id:{0},loopid:{1}", id, loopId));
    return row;
}

// --- the road ---

void LevelControl::StartLevel() {
    Skins().CurrentUnlockSkinData.reset();
    MsgDispatcher::SendMessage(Msg::StartLevelInit);
}

void LevelControl::ReplayLevel(bool withoutInterstitial) {
    MsgDispatcher::SendMessage(Msg::Replay);
    StartLevel();
    if (!withoutInterstitial && isShowReplayInsert) PopInsert(true);
}

void LevelControl::SkipLevel(int level) {
    if (GetlevelID() != level || I().mlevelDatamanager->data.won) return;
    CountTryOutLevel();
    ReportMediator::ReportGameSkip(level);
    I().scope.Start(I().Pass(level));
}

/// A board that is just being built hears nothing: it is told until it does.
Routine LevelControl::Pass(int level) {
    for (; GetlevelID() == level && !mlevelDatamanager->data.won; co_await NextFrame()) {
        if (Mode().facts.isOnRoad) {
            MsgDispatcher::SendMessage(Msg::Complete);
        } else {  // there it would end what he plays now, or make the city's way home deaf
            const int played = CurrentID;
            NormalLevelComplete();
            CurrentID = played;
        }
    }
}

void LevelControl::BackToNormalLevels() {
    MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::LevelModel});
    CurrentID = GetlevelID();
    StartLevel();
}

void LevelControl::NormalLevelComplete() {
    BeginNextlevel();
    CurrentID = GetlevelID();
    ReportMediator::AFReportGameComplete(CurrentID);
    if (CurrentID == Setting().EvaluateLevel + 1) ratingIsDue = true;
    LevelEvents::TellAll(&LevelEvents::OnRoadLevelNext);
}

void LevelControl::BeginNextlevel() {
    const int won = GetlevelID();
    UserData& user = User().userData;
    if (CanShowChallengeGuide() && won >= Setting().UnLockChallengeGuide && user.GuideIntervalLevel >= 0)
        --user.GuideIntervalLevel;
    if (CanShowTaskGuide() && won >= Setting().UnLockTaskGuide && user.GuideTaskIntervalLevel >= 0)
        --user.GuideTaskIntervalLevel;
    mlevelDatamanager->NextLevel();
    user.hasCheckedBossLevel = user.hasCheckedBusLevel = false;
    user.bossBeforeOffer = 0;
    if (won >= Setting().UnlockCollisionLimitLevel) User().AddCollisionLimitInterval();
    SaveUserData();
    reviveCount = 0;
}

void LevelControl::AwaitShowUI(UI_Name screen) {
    if (!UIShowHelper::GetUI(screen)) UIShowHelper::ShowUI(screen, UIModuleHelp::MainMenu);
}

void LevelControl::PreloadGameScene(std::function<void()> onLoadFinish) {
    scope.Start(LoadGameScene(std::move(onLoadFinish)));
}

Routine LevelControl::LoadGameScene(std::function<void()> onLoadFinish) {
    PreloadGameSceneFinished = false;
    // Beside the scene that runs the game, which ends with it.
    ResLoadHelper::LoadScene("Game",
                             scope.Guard([this](Resources::ResourcesInfo*) { PreloadGameSceneFinished = true; }), true);
    co_await Until([this] { return PreloadGameSceneFinished; });
    if (onLoadFinish) onLoadFinish();
}

// --- the board ---

void LevelControl::ChangeSceneSkin(const ISkin& skin) {
    if (levelLoader && levelLoader->sceneBuilder) levelLoader->sceneBuilder->ChangeSceneSkin(skin);
}

void LevelControl::OnChangeSceneSkin(const Args& args) { ChangeSceneSkin(*args[0].As<const ISkin*>()); }

Vec2 LevelControl::WorldToLocalPos(const SceneObject& rectangle, Vec3 point) const {
    const GameManager* game = GameManager::Instance();
    const Camera* camera = game ? game->mainCamera() : nullptr;
    if (!camera) return {};
    const Vec3 screen = camera->WorldToScreen(point);
    return ScreenToLocal(rectangle, {screen.x, screen.y}, UIModule::I().UICamera.Get());
}

// --- special levels ---

bool LevelControl::showMultiplyGoldSlider() const {
    const GameManager* game = GameManager::Instance();
    return game && game->EarningSkin && GetlevelID() >= 27 && (GetlevelID() + 3) % 5 == 0;
}

bool LevelControl::CheckPopBossUI() {
    UserData& user = User().userData;
    if (!Mode().facts.isOnRoad || user.hasCheckedBossLevel) return false;
    const int level = GetlevelID(), before = user.showBossId;
    if (level == 15) {
        CurrentID = 1;
    } else if (level >= 20 && level % 5 == 0) {
        User().AddBossId();
        CurrentID = user.showBossId;
    } else {
        return false;
    }
    user.bossBeforeOffer = before;
    return user.hasCheckedBossLevel = true;
}

void LevelControl::AnswerBoss() {
    User().userData.bossBeforeOffer = 0;
    User().OnSave();
}

bool LevelControl::CheckPopBusUI() const {
    constexpr int newcomers = 10;  // until then no window opens unasked
    return isUnlockBusChallenge && Mode().facts.isOnRoad && GetlevelID() > newcomers &&
           !User().userData.hasCheckedBusLevel;
}

void LevelControl::AskForBossAgain() {
    UserData& user = User().userData;
    const int before = std::exchange(user.bossBeforeOffer, 0);
    if (before == 0) return;
    user.showBossId = before;
    user.hasCheckedBossLevel = false;
}

// --- interstitials ---

void LevelControl::PopInsert(bool isReplay) {
    const int level = GetlevelID();
    const CountryProcessType type = ProcessControl::GetInsertSetting();
    bool due = false;
    if (type != CountryProcessType::ULMO) {
        due = level > Setting().InterstLevel && (type == CountryProcessType::Other || insertAllowed);
    } else if (level > 10) {
        ++insertCounter;
        const bool first = level == 11 && !firstInsertShown;
        firstInsertShown |= first;
        due = first || insertCounter >= (level <= 50 ? 3 : 2);
        if (due) insertCounter = 0;
        if (first) CLog::LogByColor(0, 1, 0, 1, "第十关插屏");
    }
    if (due) ShowInterstitial(isReplay);
    CLog::LogByColor(0, 1, 0, 1, Format("插屏间隔次数:{0}", insertCounter), Format("type:{0}", EnumName(type)));
}

void LevelControl::ShowInterstitial(bool isReplay) {
    auto& ads = ZephSDK::AdsManager::Instance();
    ads.ShowInterstNew("", true);
    CLog::LogByColor(0, 1, 0, 1, "插屏");
    // The board is built behind the advertisement: a mask hides what would be seen of it.
    if (isReplay && ads.IsCanShowInters()) Tween::Call([] { UIModuleHelp::Open("WhiteMaskUI"); }, 0.05f).Under(scope);
}

void LevelControl::ClickAd() {
    if (ProcessControl::GetInsertSetting() != CountryProcessType::KORV) return;
    insertCoolDown = 30;
    insertAllowed = false;
}

// --- testers' commands ---

void LevelControl::GM_SetBossID(int id) {
    User().userData.showBossId = id;
    CurrentID = id;
    MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::BossChallengeLevelModel});
    StartLevel();
}

void LevelControl::GM_SetLimitTime(int seconds) {
    if (GameManager* game = GameManager::Instance()) game->limits.SetSeconds(float(seconds));
}

void LevelControl::GM_SetLimitStep(int steps) {
    if (GameManager* game = GameManager::Instance()) game->limits.SetSteps(steps);
}

}  // namespace Proj_Tavik::level
