#include "games/watersort/modes/LevelControl.h"

#include "engine/device/Device.h"
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/MsgDispatcher.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIModule.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupStickControl.h"
#include "games/watersort/board/views/EffectCtrl.h"
#include "games/watersort/controllers/GameSettleUICtrl.h"
#include "games/watersort/controllers/HomeMenuUICtrl.h"
#include "games/watersort/controllers/MainFunUICtrl.h"
#include "games/watersort/controllers/NewSkinUIControl.h"
#include "games/watersort/controllers/SpecialGiftUIControl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/data/services/AdControl.h"
#include "games/watersort/data/services/TaskControl.h"
#include "games/watersort/data/services/TitleControl.h"
#include "games/watersort/modes/ModeControls.h"
#include "games/watersort/modes/ModeRules.h"
#include "games/watersort/screens/level/MainFunUI.h"
#include "games/watersort/screens/level/ThreeRatioUIControl.h"
#include "games/watersort/screens/toolkit/WindowsByName.h"
#include "sdk/managers/AdsManager.h"

namespace DrombPuzzle {

using GameFramework::DataManagerPool;
using GameFramework::MsgDispatcher;
using GameFramework::UIModule;

namespace {

const SettingConfig& Settings() { return ConfigMgr::Instance().settingConfig; }
const CurProcessData& Switches() { return ProcessControl::I().curProcessData; }
UI::MainMenu::MainFunUI* Screen() { return MainFunUICtrl::Instance().mainFunUI(); }
bool IsOpen(const char* window) { return UIModule::I().GetUI(window); }

template <class T>
bool Contains(const std::vector<T>& list, const T& value) {
    return std::find(list.begin(), list.end(), value) != list.end();
}

}  // namespace

// --- life ---

void LevelControl::OnInit() {
    levelManager = DataManagerPool::GetModel<LevelManager>();
    if (levelManager) levelManager->Repair();  // the coins to begin with, now that the tables are there
    TakeOverOldRecords();
    normalPool.CreateObjectPool("NormalPool", 50, 10, UIRootRect(), true);
    CheckUnlockSavePort();
    bannerH = std::floor(ZephSDK::AdsManager::Instance().GetBannerSizeScale(1) * UIScreenHeight());
    CheckIsUnlockQuickPass();
    ReadRestartNumRecode();
    MsgDispatcher::AddEventListener(GameFramework::GlobalEventType::GamePause, Bind<&LevelControl::OnGamePause>(this));
}

void LevelControl::TakeOverOldRecords() {
    const auto home = DataManagerPool::GetModel<HomeLevelDataManager>();
    if (home && home->data()) {
        for (const int level : home->data()->HaveOnceComplete) AddInOnceComLv(level);
        SetIsHaveShowOncePassPop(home->data()->isHasPopFirstPassUI);
        SetIsUnlockSavePort(home->data()->isUnlockSavePort);
    }
    // the props take theirs over when they are made: that must be before the next save, which empties it
    const auto props = DataManagerPool::GetModel<PropManager>();
    if (props && props->propData()) MainFunUICtrl::Instance();
}

void LevelControl::Updata(float, float) {
    UpdateQuickPass();
    if (MainFunUICtrl* screen = MainFunUICtrl::TryGet()) screen->CheckFullMask();
    if (std::exchange(unsaved, false)) DataManagerPool::SaveData();
}

void LevelControl::OnDispose() {
    MsgDispatcher::RemoveEventListener(GameFramework::GlobalEventType::GamePause,
                                       Bind<&LevelControl::OnGamePause>(this));
    SaveRestartNumRecode();
    SetIsOncePassLv(false);
    Drop();
}

void LevelControl::AllSingleClassToNull() {
    ConfigMgr::Init();
    SingleClasses::Clear();
    ProcessControl::I().OnDispose();
}

LevelData& LevelControl::Data() { return levelManager ? levelManager->data : spare; }

// --- shared services ---

SceneObject* LevelControl::UIRootRect() const {
    const auto* windows = GameFramework::GameFrameEntry::HaveModule<UIModule>();
    return windows ? windows->UIRoot.Get() : nullptr;
}

float LevelControl::UIScreenWidth() const {
    return UIRootRect() ? UIRootRect()->Size().x : static_cast<float>(Device::ScreenSize().x);
}
float LevelControl::UIScreenHeight() const {
    return UIRootRect() ? UIRootRect()->Size().y : static_cast<float>(Device::ScreenSize().y);
}

void LevelControl::PlayBgAudio() {
    if (bgMusicAudioID != -1) return;
    if (const int playId = AudioCtrl::PlayAudio(SoundId::Music)) bgMusicAudioID = playId;
}

void LevelControl::CloseBgAudio() {
    if (bgMusicAudioID != -1) AudioCtrl::StopAudio(std::exchange(bgMusicAudioID, -1));
}

// --- the mode and its level ---

void LevelControl::SetCurLevelModelType(LevelModelType mode) {
    curLevelModelType = mode;
    stepOutTimer.RemoveTimeCount();  // it belongs to the level before
    CLog::LogByColor(LogTAG::GameTAG1, "00FF00", Format("当前关卡模式:{0}", mode));
}

const LevelConfig* LevelControl::GetCurLevelConfig() {
    return RulesOf(curLevelModelType).control().GetModelLevelConfig();
}

void LevelControl::SetCurLevelIndex(int level) {
    Data().curleveIndex = level;
    SaveSoon();
}

void LevelControl::SetCurMaxLevelIndex(int level) {
    if (Data().curMaxLevelIndex == level) return;
    Data().curMaxLevelIndex = level;
    SaveSoon();
}

int LevelControl::CurModelLevelIndex() { return RulesOf(curLevelModelType).control().GetLevelReportIndex(); }

void LevelControl::SetCurModelLevelIndex(int level) {
    if (curLevelModelType == LevelModelType::NormalModel) SetCurLevelIndex(level);
}

int LevelControl::LevelColorMix(int colourId) {
    const ModeRules& rules = RulesOf(curLevelModelType);
    return rules.colours ? rules.colours().LevelColorMix(colourId) : colourId;
}

void LevelControl::LevelDataMix(std::vector<std::string>& tubes) {
    const ModeRules& rules = RulesOf(curLevelModelType);
    if (rules.colours) rules.control().LevelDataMix(tubes);
}

bool LevelControl::CurIsMaskLevel() {
    return Switches().isOpenWaterMask && curLevelModelType != LevelModelType::None &&
           RulesOf(curLevelModelType).control().IsMaskLevel();
}

std::string LevelControl::GetDiffTypeName() {
    if (curLevelModelType != LevelModelType::OnlineTimeLevel) return "";
    switch (curLevelConfig ? curLevelConfig->diffType : 0) {
        case 1: return LangConfigHelper::OnlineLevelDiff_m();
        case 2: return LangConfigHelper::Home_Diff01();
        case 3: return LangConfigHelper::Home_Diff02();
        default: return LangConfigHelper::OnlineLevelDiff_e();
    }
}

std::string LevelControl::GetLevelConfigABPath(int levelConfigType) {
    static constexpr std::array names{
        "LevelDConfig",       "LevelAConfig",        "LevelBConfig",           "LevelCConfig",
        "LevelDConfig",       "LevelEConfig",        "LevelFConfig",           "LevelGConfig",
        "LevelHConfig",       "LevelDStepNumConfig", "LevelDSConfig",          "StickModelLevelDConfig",
        "LevelD1Config",      "LevelD2Config",       "LevelD3Config",          "LevelChallConfig",
        "EndLessLevelConfig", "EndLessLevelBConfig", "OnlineLevelChallConfig", "TrophyLevelChallConfig",
        "EndgameLevelConfig", "StickLevelConfig",    "LipstickLevelConfig",    "PlaxpuzzleLevelChallConfig"};
    const bool isKnown = levelConfigType >= 0 && levelConfigType < static_cast<int>(names.size());
    return std::string("LeveConfigData/Config/") + names[isKnown ? static_cast<size_t>(levelConfigType) : 0] + ".bytes";
}

void LevelControl::InitLevel() {
    constexpr int againstTheClock = 8;
    curIsTimeLimtLevel = NHomeMenuUICtrl::isOpen && curLevelConfig && curLevelConfig->Difficult == againstTheClock;
    timeLimtLevelTime = curTimeLevelCount = curIsTimeLimtLevel ? curLevelConfig->limitTime : 0;
    curComEffectId = EffectCtrl::Instance().GetRandomComEffectId();
    CupCtrl& board = CupCtrl::Instance();
    board.itemControl.isCheckDrag = false;
    levelLoadCom = false;
    board.cupItem_ABPath = CupStickControl::Instance().isInModel      ? "ui/MainMenu/items/StickItem"
                           : LipstickLevelControl::I().isInModelState ? "ui/MainMenu/items/LipStickCupItem"
                                                                      : "ui/MainMenu/items/cupitem";
    LipstickLevelControl::I().CheckModelUnlock(curLevelConfig ? curLevelConfig->comStepNum : 0);
    InitStepData();
    AdControl::I().ReportStartLeve(false);
}

void LevelControl::ExitModel(bool backHome, bool isLevelUp, bool toRankPage) {
    LevelMode& mode = RulesOf(curLevelModelType).control();
    switch (curLevelModelType) {
        case LevelModelType::None: return;
        case LevelModelType::NormalModel:
            if (toRankPage) return mode.ExitModel_BackHomePage(PageType::RankPage, true);
            break;
        case LevelModelType::TrophyChallLevel:
            if (Switches().isOpenTrophyChall) return mode.ExitModel_BackHomePage(PageType::TrophyPage, true);
            HomeMenuUICtrl::Instance().AddInPopUI(PopUIType::TrophyChallUI);
            return mode.ExitModel_BackHomePage(PageType::HomePage, false);
        case LevelModelType::PlaxpuzzleLevel: return mode.ExitModel_BackHomePage(PageType::HomePage, true);
        case LevelModelType::LipstickLevel: isLevelUp = false; break;
        default: break;
    }
    mode.ExitModel(backHome, isLevelUp);
}

void LevelControl::ShowResult() {
    if (const char* screen = RulesOf(curLevelModelType).resultScreen) OpenWindow(screen);
}

void LevelControl::QucickPassGM() {
    const char* screen = RulesOf(curLevelModelType).resultScreen;
    if (screen && Screen() && !IsOpen(screen)) ShowResult();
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
    if (auto* screen = Screen(); screen && screen->isInstance) {
        screen->RefreshLevelIndexShow(false);
        screen->RefreshThreeRatioShow();
    }
}

bool LevelControl::IsOutOfSteps() const {
    return curStep == 0 && curLvStep() > 0 && !curIsTimeLimtLevel &&
           curLevelModelType != LevelModelType::EndlessTimeLevel;
}

std::string LevelControl::GetStepTexShow() const { return LangConfigHelper::mainFUNUI_Step() + ":" + ToText(curStep); }

void LevelControl::SetCurLevelcomCupNum(int tubes) {
    curLevelComCupNum = tubes;
    MsgDispatcher::SendMessage("RefreshComCupNumInChamp");
}

void LevelControl::StepOperate(int steps) {
    if (curLevelModelType == LevelModelType::EndlessTimeLevel || curLevelModelType == LevelModelType::EndgameLevel ||
        curIsTimeLimtLevel)
        return;
    if (curLevelModelType == LevelModelType::NormalModel) LipstickLevelControl::I().AddStepRecord(-steps);
    curStep += steps;
    auto* screen = Screen();
    if (screen) screen->RefreshStepShow();
    if (!IsOutOfSteps()) return;
    if (screen) screen->SetFullMask(true);
    if (!CupCtrl::Instance().levelDataRecoder.levelCom)
        stepOutTimer.AddTimeCount(Bind<&LevelControl::GameRelive>(this));
}

// --- losing ---

void LevelControl::GameRelive(int) {
    stepOutTimer.RemoveTimeCount();
    if (!CupCtrl::Instance().waitGetDiamond && !IsOpen("CollectDiamondUI")) LoseLevel(false);
}

void LevelControl::GameRelive_TimeOut() {
    timeLevelTimer.RemoveTimeCount();
    LoseLevel(true);
}

void LevelControl::LoseLevel(bool isTimeOut) {
    if (CupCtrl::Instance().levelDataRecoder.levelCom) return;
    AdControl::I().ReportLevelFail();
    if (CurLevelIndex() == CurMaxLevelIndex()) ++SpecialGiftUIControl::I().rePlayTime;
    curStep = -1;
    ShowLost(RulesOf(curLevelModelType).lost, isTimeOut);
}

void LevelControl::GameFail() { ShowLost(RulesOf(curLevelModelType).givenUp, false); }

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
    MsgDispatcher::SendMessage("RefreshEndlessTimeCountShow", Args::Of(curTimeLevelCount, true));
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
    MsgDispatcher::SendMessage("RefreshEndlessTimeCountShow", Args::Of(curTimeLevelCount, curTimeLevelCount >= 0));
    if (curTimeLevelCount >= 1) return;
    curTimeLevelCount = 0;
    GameRelive_TimeOut();
}

void LevelControl::OnGamePause(const Args& args) {
    if (!curIsTimeLimtLevel || !Screen() || IsOpen("SettingUI") || IsOpen("GameSettleUI")) return;
    if (args[0].As<bool>())
        StopTimeLevelCount();
    else if (curTimeLevelCount > 0)
        StartTimeLevelCount(curTimeLevelCount);
}

// --- restarts, which lead to skipping ---

void LevelControl::RecodeCurRestartNum() {
    if (Switches().isOpenSkipLevel) ++restartNumDic[CurLevelIndex()];
}

bool LevelControl::CheckIsShowSkip() const {
    const int* restarts = restartNumDic.Find(CurLevelIndex());
    return Switches().isOpenSkipLevel && curLevelModelType == LevelModelType::NormalModel && restarts &&
           *restarts >= Settings().skipLvShowCon;
}

void LevelControl::SkipLevel() {
    restartNumDic.Put(CurLevelIndex(), 0);
    GameSettleUICtrl::Instance().isSkipLevel = true;
    UIModule::I().CloseForName("GameEndPopUI");  // a dead end may have been noticed while the video was on its way
    AdControl::I().ReportGameQuit();
    OpenWindow("GameSettleUI");
}

void LevelControl::ReadRestartNumRecode() {
    restartNumDic.Clear();
    for (const std::string& record : Data().restartNumRecod) {
        const std::vector<std::string> parts = Split(record, '_');
        const auto number = [&](size_t place) { return place < parts.size() ? ParseInt(parts[place]).value_or(0) : 0; };
        restartNumDic.Add(number(0), number(1));
    }
}

void LevelControl::SaveRestartNumRecode() {
    Data().restartNumRecod.clear();
    for (const auto& [level, restarts] : restartNumDic)
        Data().restartNumRecod.push_back(Format("{0}_{1}", level, restarts));
}

// --- coins and piggy bank ---

void LevelControl::SetCurCoinNum(int coins) {
    Data().coinNum = coins;
    SaveSoon();
    NewSkinUIControl::I().CheckSkinUnlockRedPoint();
}

void LevelControl::AddCoin(int coins) {
    SetCurCoinNum(CurCoinNum() + coins);
    TaskControl::I().SetCurComulCoins(TaskControl::I().CurComulCoins() + coins);
    TitleControl::I().SetGetCoinNum(TitleControl::I().GetCoinNum() + coins);
    AdControl::I().ReportItemGet(static_cast<int>(ItemType::Coin), coins, CurCoinNum());
}

bool LevelControl::UseCoin(int coins) {
    if (CurCoinNum() < coins) return false;
    SetCurCoinNum(CurCoinNum() - coins);
    MsgDispatcher::SendMessage("RefreshCoinShow");  // gains are shown by whoever lets the coins fly
    AdControl::I().ReportItemCost(static_cast<int>(ItemType::Coin), coins, CurCoinNum());
    return true;
}

int LevelControl::savePortFillCoin() const { return Settings().savePortFillV; }

void LevelControl::SetCurSavePortCoinNum(int coins) {
    Data().savePortCoin = std::min(coins, savePortFillCoin());
    SaveSoon();
}

bool LevelControl::AddSavePortCoin(int coins) {
    SetCurSavePortCoinNum(CurSavePortCoinNum() + coins);
    return savePortIsFill();
}

void LevelControl::CheckUnlockSavePort() {
    if (IsUnlockSavePort() || CurLevelIndex() <= Settings().SavePortUnlockLevel) return;
    HomeMenuUICtrl::Instance().AddInPopUI(PopUIType::SavePortUnlockUI);
}

// --- first tries, replays, points ---

void LevelControl::AddInOnceComLv(int level) {
    if (!Contains(Data().oncePassLvs, level)) Data().oncePassLvs.push_back(level);
}

bool LevelControl::shouldShowOnceFlag() const {
    return CurMaxLevelIndex() >= Settings().oncePassFlagShow && IsOncePassLv();
}
bool LevelControl::isNeedOnceFlagAnim() const { return Contains(oncePassLv(), CurMaxLevelIndex()); }

bool LevelControl::IsReplayAddCup() { return Contains(replayAddCupLvs(), CurModelLevelIndex()); }
ItemType LevelControl::GetReplayProp() {
    return IsReplayAddCup() || RandomHelper::Random(0, 1) == 0 ? ItemType::AddTap : ItemType::AddCup;
}

int LevelControl::curLvGetScore() const {
    return curStep + 2 * static_cast<int>(CupCtrl::Instance().itemControl.cupItemCtrls.size());
}

// --- quick pass ---

bool LevelControl::IsAlreadyUnlockPassLv() const { return Switches().openQuickPassLv && Data().isAlreadyUnlockPassLv; }

void LevelControl::CheckIsUnlockQuickPass() {
    if (!Switches().openQuickPassLv || IsAlreadyUnlockPassLv()) return;
    SetIsAlreadyUnlockPassLv(CurLevelIndex() > Settings().QuickPassUnlockLevel);
    SetIsFirstUnlockQucikPass(true);  // read once it is unlocked
}

bool LevelControl::CheckQuickPassLvGuide() {
    const bool fits =
        curLevelModelType == LevelModelType::NormalModel || curLevelModelType == LevelModelType::LipstickLevel;
    if (!fits || !IsAlreadyUnlockPassLv()) return false;
    const int unlockLevel = Settings().QuickPassUnlockLevel, levels = Settings().quickGuideLvNum;
    CLog::Log(Format("CheckQuickPassLvGuide:{0}:{1}:{2}:{3}:{4}", IsComQucikPassGuide(), CurMaxLevelIndex(),
                     CurLevelIndex(), unlockLevel, levels));
    if (IsFirstUnlockQucikPass()) {
        OpenWindow("QuickPassPopUI");
        SetIsFirstUnlockQucikPass(false);
        return true;
    }
    return !IsComQucikPassGuide() && CurMaxLevelIndex() == CurLevelIndex() &&
           levels >= CurLevelIndex() + LipstickLevelControl::I().QuickPassShowOff() - unlockLevel;
}

void LevelControl::UpdateQuickPass() {
    if (!startQuickPass || !Switches().openQuickPassLv) return;
    if (IsOpen("GameSettleUI")) return StopQuickPass();
    CupCtrl& board = CupCtrl::Instance();
    auto& hint = MainFunUICtrl::Instance().tipItemControl;
    if (curStep > 0 && !board.levelDataRecoder.levelCom && board.itemControl.CheckAllCupIsIdel() &&
        hint->IsCanClickItem()) {
        hint->isStartUse = true;
        hint->UseTip(true);
    }
    const auto& touches = Input::Touches();
    if (std::none_of(touches.begin(), touches.end(),
                     [](const Touch& touch) { return touch.phase == TouchPhase::Began; }))
        return;
    if (quickPassClickNum < 2)
        ++quickPassClickNum;
    else
        board.AddCupPushSpRatio(Settings().QuickPassAddRatio + 2);
}

void LevelControl::StopQuickPass() {
    if (!Switches().openQuickPassLv) return;
    quickPassClickNum = 0;
    startQuickPass = false;
    if (auto* screen = Screen()) screen->RefreshQuickMask();
    CupCtrl::Instance().ResetCupPushSpRatio();
    if (auto& offer = ThreeRatioUIControl::I(); offer.isUnlock() && offer.isStart) offer.OpenThreeRatio(3);
}

}  // namespace DrombPuzzle
