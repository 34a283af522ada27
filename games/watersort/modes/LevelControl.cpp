#include "games/watersort/modes/LevelControl.h"

#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/AddClasses.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/EffectCtrl.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelManager.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/modes/ModeRules.h"
#include "games/watersort/toolkit/WindowsByName.h"
#include "sdk/managers/AdsManager.h"

namespace DrombPuzzle {

using GameFramework::MsgDispatcher;
using GameFramework::UIModule;

namespace {

/// The level has ended for the player, whatever still moves behind that.
bool IsEndShown() { return IsWindowOpen("GameSettleUI") || IsWindowOpen("GameReliveUI") || IsWindowOpen("GameFailUI"); }

}  // namespace

GameServices& GameServices::I() { return LevelControl::I(); }
GameServices* GameServices::TryGet() { return LevelControl::TryGet(); }
Purse& Purse::I() { return LevelControl::I(); }
PlayerProgress& PlayerProgress::I() { return LevelControl::I(); }
LevelMode& LevelMode::Current() { return LevelControl::I().Mode(); }

// --- life ---

void LevelControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<LevelManager>(registry, "DrombPuzzle");
}

void LevelControl::OnInit() {
    LoadProgress();
    normalPool.CreateObjectPool("NormalPool", 50, 10, UIRootRect(), true);
    CheckUnlockSavePort();
    bannerH = std::floor(ZephSDK::AdsManager::Instance().GetBannerSizeScale(1) * UIScreenHeight());
    CheckIsUnlockQuickPass();
    MsgDispatcher::AddEventListener(GameFramework::GlobalEventType::GamePause, Bind<&LevelControl::OnGamePause>(this));
}

void LevelControl::Updata(float, float) { SaveIfChanged(); }

void LevelControl::OnDispose() {
    MsgDispatcher::RemoveEventListener(GameFramework::GlobalEventType::GamePause,
                                       Bind<&LevelControl::OnGamePause>(this));
    SaveRestartNumRecode();
    Drop();
}

void LevelControl::OnNewLevel() {
    CheckIsUnlockQuickPass();
    CheckUnlockSavePort();
}

void LevelControl::AllSingleClassToNull() {
    ConfigMgr::Init();
    GameFramework::SingleClasses::Clear();
    ProcessControl::I().OnDispose();
}

// --- the mode and its level ---

void LevelControl::SetCurLevelModelType(LevelModelType mode) {
    curLevelModelType = mode;
    stepOutTimer.RemoveTimeCount();  // it belongs to the level before
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("当前关卡模式:{0}", mode));
}

const LevelConfig* LevelControl::GetCurLevelConfig() { return Mode().GetModelLevelConfig(); }

int LevelControl::CurModelLevelIndex() { return Mode().GetLevelReportIndex(); }

void LevelControl::SetCurModelLevelIndex(int level) {
    if (Mode().IsOnPath()) SetCurLevelIndex(level);
}

int LevelControl::LevelColorMix(int colourId) {
    const ModeRules& rules = RulesOf(curLevelModelType);
    return rules.colours ? rules.colours().LevelColorMix(colourId) : colourId;
}

void LevelControl::LevelDataMix(std::vector<std::string>& tubes) {
    if (RulesOf(curLevelModelType).colours) Mode().LevelDataMix(tubes);
}

bool LevelControl::CurIsMaskLevel() { return Switches().isOpenWaterMask && IsInLevel() && Mode().IsMaskLevel(); }

std::string LevelControl::GetDiffTypeName() {
    if (curLevelModelType != LevelModelType::OnlineTimeLevel) return "";
    switch (curLevelConfig ? curLevelConfig->diffType : 0) {
        case 1: return LangConfigHelper::OnlineLevelDiff_m();
        case 2: return LangConfigHelper::Home_Diff01();
        case 3: return LangConfigHelper::Home_Diff02();
        default: return LangConfigHelper::OnlineLevelDiff_e();
    }
}

std::string LevelControl::GetLevelConfigABPath(LevelConfigType type) {
    using enum LevelConfigType;
    static constexpr std::pair<LevelConfigType, const char*> otherNames[] = {
        {DefaultLevel, "LevelDConfig"},
        {LevelEndlessConfig_NoLimt, "EndLessLevelConfig"},
        {LevelEndlessConfig_Limt, "EndLessLevelBConfig"},
        {OnlineLevelConfig, "OnlineLevelChallConfig"},
        {TrophyLevelConfig, "TrophyLevelChallConfig"},
    };
    if (!EnumHas<LevelConfigType>(static_cast<int>(type))) type = DefaultLevel;
    std::string file = EnumName(type);
    for (const auto& [named, name] : otherNames)
        if (type == named) file = name;
    return "LeveConfigData/Config/" + file + ".bytes";
}

void LevelControl::InitLevel() {
    constexpr int againstTheClock = 8;
    curIsTimeLimtLevel = ProcessControl::isStickHome && curLevelConfig && curLevelConfig->Difficult == againstTheClock;
    timeLimtLevelTime = curTimeLevelCount = curIsTimeLimtLevel ? curLevelConfig->limitTime : 0;
    curComEffectId = EffectCtrl::Instance().GetRandomComEffectId();
    levelLoadCom = false;
    LevelEvents::TellAll(&LevelEvents::OnLevel);
    InitStepData();
}

void LevelControl::ExitModel(bool backHome, bool isLevelUp, bool toRankPage) {
    if (IsInLevel()) Mode().LeaveResult(backHome, isLevelUp, toRankPage);
}

bool LevelControl::HasResult() const { return RulesOf(curLevelModelType).resultScreen; }

GameFramework::BaseUI* LevelControl::ShowResult() {
    return HasResult() ? OpenWindow(RulesOf(curLevelModelType).resultScreen) : nullptr;
}

void LevelControl::QucickPassGM() {
    const char* screen = RulesOf(curLevelModelType).resultScreen;
    if (screen && LevelScreen::Shown() && !IsWindowOpen(screen)) ShowResult();
}

// --- steps ---

int LevelControl::curLvStep() const {
    return curLevelConfig ? curLevelConfig->greatStepNum + curLevelConfig->comStepNum : 0;
}

void LevelControl::InitStepData() {
    stepOutTimer.RemoveTimeCount();
    haveUseItem = false;
    SetCurLevelcomCupNum(0);
    curStep = curLvStep();
    step_NoItemNum = 0;
    if (auto* screen = LevelScreen::Shown(); screen && screen->isInstance) {
        screen->RefreshLevelIndexShow(false);
        screen->RefreshThreeRatioShow();
    }
}

bool LevelControl::IsOutOfSteps() const {
    return curStep == 0 && curLvStep() > 0 && !curIsTimeLimtLevel && Mode().CountsSteps();
}

std::string LevelControl::GetStepTexShow() const { return LangConfigHelper::mainFUNUI_Step() + ":" + ToText(curStep); }

void LevelControl::SetCurLevelcomCupNum(int tubes) {
    curLevelComCupNum = tubes;
    MsgDispatcher::SendMessage(Msg::RefreshComCupNumInChamp);
}

void LevelControl::StepOperate(int steps) {
    if (!Mode().CountsSteps() || curIsTimeLimtLevel) return;
    if (Mode().IsOnPath()) LevelEvents::TellAll(&LevelEvents::OnPour, -steps);
    curStep += steps;
    auto* screen = LevelScreen::Shown();
    if (screen) screen->RefreshStepShow();
    if (!IsOutOfSteps()) return;
    if (screen) screen->SetFullMask(true);
    if (!levelCom) stepOutTimer.AddTimeCount(Bind<&LevelControl::GameRelive>(this));
}

// --- losing ---

void LevelControl::GameRelive(int) {
    stepOutTimer.RemoveTimeCount();
    if (!waitGetDiamond && !IsWindowOpen("CollectDiamondUI")) LoseLevel(false);
}

void LevelControl::GameRelive_TimeOut() {
    timeLevelTimer.RemoveTimeCount();
    LoseLevel(true);
}

void LevelControl::LoseLevel(bool isTimeOut) {
    if (levelCom || IsEndShown()) return;
    LevelEvents::TellAll(&LevelEvents::OnLost);
    AudioCtrl::PlayAudio(SoundId::Lose);
    if (CurLevelIndex() == CurMaxLevelIndex()) LevelEvents::TellAll(&LevelEvents::OnTryLost);
    curStep = -1;
    ShowLost(RulesOf(curLevelModelType).lost, isTimeOut);
}

void LevelControl::EndFirstTry() {
    if (Mode().IsOnPath() && CurLevelIndex() >= CurMaxLevelIndex()) SetIsOncePassLv(false);
}

void LevelControl::GameFail() {
    EndFirstTry();
    ShowLost(RulesOf(curLevelModelType).givenUp, false);
}

void LevelControl::ShowLost(ModeRules::Lost what, bool isTimeOut) {
    switch (what) {
        case ModeRules::Lost::Nothing: return;
        case ModeRules::Lost::Fail: OpenWindow("GameFailUI"); return;
        case ModeRules::Lost::Revive: OpenWindow("GameReliveUI", Args::Of(isTimeOut)); return;
        case ModeRules::Lost::Home: return ExitModel(true, false);
    }
}

// --- levels against the clock ---

void LevelControl::StartTimeLevelCount(int seconds) {
    if (!curIsTimeLimtLevel) return;
    StopTimeLevelCount();
    curTimeLevelCount = seconds == 0 ? timeLimtLevelTime : seconds;
    MsgDispatcher::SendMessage(Msg::RefreshEndlessTimeCountShow, Args::Of(curTimeLevelCount, true));
    timeLevelTimer.AddTimeCount({}, Bind<&LevelControl::OnTimeLevelSecond>(this));
}

void LevelControl::ResetTimeLevelCount() {
    if (!curIsTimeLimtLevel) return;
    StopTimeLevelCount();
    curTimeLevelCount = timeLimtLevelTime;
}

void LevelControl::OnTimeLevelSecond() {
    CLog::Log(Format("GamePause:TimeCount_TimeLevel!!!:{0}", curTimeLevelCount));
    --curTimeLevelCount;
    MsgDispatcher::SendMessage(Msg::RefreshEndlessTimeCountShow, Args::Of(curTimeLevelCount, curTimeLevelCount >= 0));
    if (curTimeLevelCount >= 1) return;
    curTimeLevelCount = 0;
    GameRelive_TimeOut();
}

void LevelControl::OnGamePause(const Args& args) {
    if (!curIsTimeLimtLevel || !LevelScreen::Shown() || IsWindowOpen("SettingUI") || IsWindowOpen("GameSettleUI"))
        return;
    if (args[0].As<bool>())
        StopTimeLevelCount();
    else if (curTimeLevelCount > 0)
        StartTimeLevelCount(curTimeLevelCount);
}

// --- skipping ---

bool LevelControl::CheckIsShowSkip() const {
    const int* restarts = restartNumDic.Find(CurLevelIndex());
    return Switches().isOpenSkipLevel && Mode().IsOnPath() && restarts && *restarts >= Settings().skipLvShowCon;
}

void LevelControl::PaySkip(int level) {
    if (level != CurLevelIndex()) return;  // it was won meanwhile
    paidSkip = level;
    if (IsInLevel() && levelLoadCom && IsSkipPaid()) SkipLevel();
}

void LevelControl::SkipLevel() {
    paidSkip = 0;
    if (levelCom) return;  // won while the video was on its way: that pays
    restartNumDic.Put(CurLevelIndex(), 0);
    isSkipLevel = true;
    // or it has ended in a dead end or without steps
    for (const char* notice : {"GameEndPopUI", "GameReliveUI"}) UIModule::I().CloseForName(notice);
    LevelEvents::TellAll(&LevelEvents::OnLeave);
    OpenWindow("GameSettleUI");
}

// --- replays ---

bool LevelControl::IsReplayAddCup() { return Contains(replayAddCupLvs(), CurModelLevelIndex()); }
ItemType LevelControl::GetReplayProp() {
    return IsReplayAddCup() || RandomHelper::Random(0, 1) == 0 ? ItemType::AddTap : ItemType::AddCup;
}

// --- quick pass ---

bool LevelControl::CheckQuickPassLvGuide() {
    if (!Mode().HasQuickPass() || !IsAlreadyUnlockPassLv()) return false;
    const int unlockLevel = Settings().QuickPassUnlockLevel, levels = Settings().quickGuideLvNum;
    CLog::Log(Format("CheckQuickPassLvGuide:{0}:{1}:{2}:{3}:{4}", IsComQucikPassGuide(), CurMaxLevelIndex(),
                     CurLevelIndex(), unlockLevel, levels));
    if (IsFirstUnlockQucikPass()) {
        OpenWindow("QuickPassPopUI");
        SetIsFirstUnlockQucikPass(false);
        return true;
    }
    return !IsComQucikPassGuide() && CurMaxLevelIndex() == CurLevelIndex() &&
           levels >= CurLevelIndex() + quickPassDelay - unlockLevel;
}

void LevelControl::StopQuickPass() {
    if (!Switches().openQuickPassLv) return;
    startQuickPass = false;
    if (auto* screen = LevelScreen::Shown()) screen->RefreshQuickMask();
}

}  // namespace DrombPuzzle
