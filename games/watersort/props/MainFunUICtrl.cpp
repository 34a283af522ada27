#include "games/watersort/props/MainFunUICtrl.h"

#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/AddClasses.h"
#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/props/MainFunPropItem.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

using GameFramework::MsgDispatcher;
using UI::MainMenu::MainFunPropItem;

namespace {

void LogGreen(const std::string& text) { CLog::LogByColor(LogTAG::GameTAG1, "00FF00", text); }

}  // namespace

MainFunUICtrl::MainFunUICtrl()
    : addCupItemControl(New<AddCupItemControl>()),
      revoItemControl(New<RevoItemControl>()),
      tipItemControl(New<TipItemControl>()),
      tapItemControl(New<TapItemControl>()),
      rearrItemControl(New<RearrItemControl>()),
      timeCountTipT_s(Settings().mainFunTimeTip01),
      timeCountTipT_e(Settings().mainFunTimeTip02) {
    MsgDispatcher::AddEventListener(Msg::BoardAtRest, Bind<&MainFunUICtrl::CheckCurLevelIsHaveWay>(this));
}

MainFunUICtrl::~MainFunUICtrl() {
    MsgDispatcher::RemoveEventListener(Msg::BoardAtRest, Bind<&MainFunUICtrl::CheckCurLevelIsHaveWay>(this));
    for (MainFunPropControl* prop : Props()) DestroyNow(prop);
}

void MainFunUICtrl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<AddCupManager, TapItemManager, RevoItemManager, TipItemManager, RearrItemManager>(
        registry, "DrombPuzzle");
    registry.Add<MainFunPropItem>();
}

// --- a way out ---

/// Something moves, or the level is over: the board says nothing yet.
bool MainFunUICtrl::IsBusy() const {
    CupCtrl& board = CupCtrl::Instance();
    return IsWindowOpen("GameSettleUI") || IsWindowOpen("GameReliveUI") || IsWindowOpen("GameFailUI") ||
           HomeInUse::Shown() || LevelControl::I().levelCom || isItemStartUsing || !LevelControl::I().levelLoadCom ||
           !board.itemControl.CheckWaterOperateIsOver() ||
           (LevelControl::I().hasSticks && !board.itemControl.CheckAllCupIsIdel()) ||  // food in the air
           board.remainNoComCupNum() < 1 || isStartRestart || LevelControl::I().isExplaining || board.isReRanking ||
           (Mode().RefillsTubes() && !Mode().IsRefilling()) ||  // the run is over, its end on the way
           board.itemControl.IsRefillDue() ||                   // what comes may help
           board.itemControl.HaveCupInRev();
}

void MainFunUICtrl::CheckCurLevelIsHaveWay() {
    if (!LevelScreen::Shown() || IsBusy()) return;
    LogGreen("开始检查当前是否有解");
    CupCtrl& board = CupCtrl::Instance();
    LevelControl& level = LevelControl::I();
    if (level.IsOutOfSteps()) {
        CLog::Log("GameRelive!!!");
        return level.GameRelive();
    }
    AdControl::I().ShowJyvTimingInsertControlInsertAD();
    if (Mode().RefillsTubes()) {
        CLog::Log("关卡数据不正确，显示无解提示");
        board.levelDataRecoder.CopyLevelDatas(checkedBoard);
        const auto step = board.itemControl.GetNextStep();
        return OnSolveResult(step ? &*step : nullptr, step.has_value());
    }
    // every tube that comes to rest asks; one search answers them all
    Tubes now;
    board.levelDataRecoder.CopyLevelDatas(now);
    const bool withFaucet = tapItemControl->isStartUse;
    if (now == checkedBoard && withFaucet == checkedWithFaucet) {
        if (answer) OnSolveResult(answer->step ? &*answer->step : nullptr, answer->found);
        return;
    }
    checkedBoard = now;
    checkedWithFaucet = withFaucet;
    answer.reset();
    solver.GetSolution(
        std::move(now), board.levelLoader.CurCupWaterNum(),
        [this](const IStep* step, bool found, int) {
            answer = Answer{step ? std::optional(*step) : std::nullopt, found};
            OnSolveResult(step, found);
        },
        withFaucet);
}

void MainFunUICtrl::OnSolveResult(const IStep* step, bool found) {
    LevelScreen* screen = LevelScreen::Shown();
    const CupCtrl& board = CupCtrl::Instance();
    if (!screen || !screen->isInstance || IsWindowOpen("GameSettleUI") ||
        board.levelDataRecoder.curCupDatas != checkedBoard)
        return;  // the answer came too late
    // A pour that leads nowhere is left to the player, too. The solver pours whole runs; a part of one may lead on.
    if (found || step || board.itemControl.GetNextStep()) {
        if (step) LogGreen(Format("有可走步骤：{0}->{1}", step->from, step->to));
        return screen->RefreshLvStateTip(false, "", false);
    }
    const bool isOver = Mode().RefillsTubes() && !board.itemControl.CanCompleteOne();  // nothing new can come
    if (board.itemControl.CheckHaveEmptyCup() && !isOver) {
        if (tipShowTime.timeId == -1) screen->RefreshLvStateTip(false, "", false);  // a timed tip stays its time
        return;
    }

    LogGreen("显示无解提示");
    screen->RefreshLvStateTip(true, Mode().NoWayText(), false);
    if (!Mode().DealsWithNoWay(isOver) && std::exchange(offeredAt, board.levelDataRecoder.changes) != offeredAt) {
        const char* offer = Switches().isOpenNewPop       ? "GameEndPopUI"
                            : Switches().isOpenDeadReplay ? "DeadReplayUI"
                                                          : nullptr;
        if (offer) OpenWindow(offer);
    }
}

// --- restart ---

void MainFunUICtrl::RestartLevel(std::function<void()> afterRestart, bool showAd) {
    if (isStartRestart || LevelControl::I().levelCom) return;
    afterRestartAction = std::move(afterRestart);
    isStartRestart = true;
    LevelControl& level = LevelControl::I();
    AdControl& ads = AdControl::I();
    if (Mode().IsOnPath()) {
        ads.haveShowJyvGamingInsertControlData = false;
        level.RecodeCurRestartNum();
        if (LevelScreen* screen = LevelScreen::Shown()) screen->ShowSkinBtnShow();
        ads.SetCulLevelNumStart(ads.CulLevelNumStart() + 1);
    }
    level.EndFirstTry();
    if (!Mode().RefillsTubes()) CupCtrl::Instance().cupMaxSort = 0;
    if (!showAd) return AfterRestartTimeCount();
    ads.ShowInsertAD(true, false);
    restartTimer.AddTimeCount(Bind<&MainFunUICtrl::AfterRestartTimeCount>(this));
}

void MainFunUICtrl::AfterRestartTimeCount() {
    AdControl::I().ReportGameQuit();
    AdControl::I().ReportStartLeve(false);
    restartTimer.RemoveTimeCount();
    LevelScreen* screen = LevelScreen::Shown();
    CupCtrl& board = CupCtrl::Instance();
    if (!screen || LevelControl::I().levelCom) {
        isStartRestart = false;
        return;
    }
    LogGreen(Format("开始重置:{0}", isStartRestart));
    ItemUseOver();
    LevelControl& level = LevelControl::I();
    level.InitStepData();
    level.ResetTimeLevelCount();
    screen->RefreshLvStateTip(false, "", false);
    screen->RefreshInitComCupShow();
    board.itemControl.StopAllReceiveWaterAudio(false);
    if (Mode().IsRefilling()) return PlayReRankEff([this] { FinishRestart(); });

    CLog::Log("清除步骤：AfterRestartTimeCount！！！");
    if (Mode().IsOnPath() && level.CurLevelIndex() == level.CurMaxLevelIndex())
        LevelEvents::TellAll(&LevelEvents::OnTryLost);
    LevelEvents::TellAll(&LevelEvents::OnRestart);
    FinishRestart();
    LevelEvents::TellAll(&LevelEvents::OnBoard);
}

void MainFunUICtrl::FinishRestart() {
    CupCtrl::Instance().ResetAllCups();
    isStartRestart = false;
    if (const auto then = std::exchange(afterRestartAction, {})) then();
}

void MainFunUICtrl::DropPendingResets() {
    for (NormalTimeHelper* timer : {&reRankEffTimer, &reRankTimer, &restartTimer}) timer->RemoveTimeCount();
    if (rearrItemControl->isStartUse) rearrItemControl->GiveBack();
    if (objReRankEff) objReRankEff->SetActive(false);
    CupCtrl::Instance().isReRanking = false;
    isStartRestart = false;
}

// --- the effect of a reshuffle ---

void MainFunUICtrl::PlayReRankEff(std::function<void()> then) {
    CupCtrl::Instance().isReRanking = true;  // nobody looks for a way out of a board that goes
    if (!objReRankEff) {
        then();
        return AfterReRankEff();
    }
    objReRankEff->SetActive(true);
    for (NormalTimeHelper* last : {&reRankTimer, &reRankEffTimer}) last->RemoveTimeCount();  // its show may still run
    // Before the timer that stops it: both are due when the player comes back to the app.
    reRankTimer.AddTimeCount({this, [this, then = std::move(then)] {
                                  then();
                                  if (objReRankEff) objReRankEff->SetActive(false);  // the new board takes taps
                              }});
    reRankEffTimer.AddTimeCount(Bind<&MainFunUICtrl::AfterReRankEff>(this));
}

void MainFunUICtrl::AfterReRankEff() {
    if (objReRankEff) objReRankEff->SetActive(false);
    reRankEffTimer.RemoveTimeCount();
    reRankTimer.RemoveTimeCount();
    if (LevelScreen* screen = LevelScreen::Shown()) screen->RefreshLvStateTip(false, "", false);
    CupCtrl::Instance().isReRanking = false;
    if (!Mode().IsRefilling()) CheckCurLevelIsHaveWay();  // nobody could ask meanwhile
}

// --- props ---

std::vector<MainFunPropControl*> MainFunUICtrl::Props() const {
    return {addCupItemControl.Get(), revoItemControl.Get(), tipItemControl.Get(), tapItemControl.Get(),
            rearrItemControl.Get()};
}

MainFunPropControl* MainFunUICtrl::GetMainFunPropControl(ItemType type) const {
    for (MainFunPropControl* prop : Props())
        if (prop->propType == type) return prop;
    return nullptr;
}

std::vector<MainFunPropControl*> MainFunUICtrl::ShownProps() const {
    const bool reshuffleForFaucet = Switches().isUseReTap;
    std::vector<MainFunPropControl*> shown;
    for (const int entry : ConfigMgr::Instance().mainfunItemSortList) {
        auto type = static_cast<ItemType>(entry);
        if (type == ItemType::AddTap && !Mode().HasFaucet()) continue;
        if (type == ItemType::RearrItem && reshuffleForFaucet) continue;
        if (type == ItemType::AddTap && reshuffleForFaucet) type = ItemType::RearrItem;
        if (type == ItemType::AddTap && LevelControl::I().hasSticks) continue;
        MainFunPropControl* prop = GetMainFunPropControl(type);
        if (!prop) continue;
        prop->CheckUnlockItem();
        if (prop->IsUnlock()) shown.push_back(prop);
    }
    return shown;
}

void MainFunUICtrl::LaodMainFunPropItems_MainFunUI(bool, SceneObject* rect, std::function<void(SceneObject*)> onItem,
                                                   std::function<void()> onAllLoaded) {
    addCupItemControl->SetIconName();
    AfterLoadItem_MainFunUI = std::move(onItem);
    const std::vector<MainFunPropControl*> shown = ShownProps();
    InitMainFunProItem();
    for (MainFunPropControl* prop : Props())
        if (auto* item = prop->mainFunPropItem.Get(); item && item->gameObject)
            item->gameObject->SetActive(Contains(shown, prop));

    constexpr float spacing = 200;
    const std::vector<float> places =
        UtilityHelper::GetMidLayoutPosHor(static_cast<int>(shown.size()), spacing, rect ? rect->Size().x : 0);
    CLog::Log(Format("StartLoadMainFunItems:{0}", shown.size()));
    std::vector<Ref<MainFunPropControl>> missing;
    for (size_t i = 0; i < shown.size(); ++i) {
        shown[i]->SetPosX(places[i]);
        if (!shown[i]->mainFunPropItem) missing.push_back(shown[i]);
    }
    propItems.Fill(
        Pool(), MainFunPropItem::Path(), static_cast<int>(missing.size()),
        [missing](SceneObject* object, int i) { missing[static_cast<size_t>(i)]->AfterLoadMainFunItem(object); },
        std::move(onAllLoaded));
}

void MainFunUICtrl::InitMainFunProItem() {
    LevelControl& level = LevelControl::I();
    level.ClickRestartNum = 0;
    std::vector<std::string>& steps = CupCtrl::Instance().levelDataRecoder.cupStepRecoder;
    if (!Mode().KeepsSteps()) steps.clear();
    if (const int made = static_cast<int>(steps.size()); made > 0) {  // before the player left
        // only a revival leads that far: what it had added is there again
        if (level.curLvStep() > 0 && made >= level.curStep) level.curStep = made + Settings().reliveAddStep;
        level.StepOperate(-made);
    }
    if (addCupItemControl->IsUnlock()) addCupItemControl->UseOver();
    ItemUseOver();
}

void MainFunUICtrl::ItemUseOver() {
    for (MainFunPropControl* prop :
         std::initializer_list<MainFunPropControl*>{tapItemControl.Get(), tipItemControl.Get(), rearrItemControl.Get()})
        if (prop->isStartUse || prop->isUsing) prop->UseOver();
}

void MainFunUICtrl::Step() {
    StepQuickPass();
    CheckFullMask();
    NoticeLongSearch();
}

void MainFunUICtrl::CheckFullMask() {
    const auto starts = [](const MainFunPropControl& prop) { return prop.isStartUse && !prop.isUsing; };
    isItemStartUsing = revoItemControl->isStartUse || tipItemControl->isStartUse || starts(*addCupItemControl) ||
                       starts(*tapItemControl) || starts(*rearrItemControl);
    LevelScreen* screen = LevelScreen::Shown();
    if (!screen || !screen->isInstance) return;
    screen->SetFullMask(LevelControl::I().levelCom || isItemStartUsing || LevelControl::I().IsOutOfSteps() ||
                        !startAnimaCom);
}

void MainFunUICtrl::NoticeLongSearch() {
    const int patience = Settings().tipStepWaitFram;
    LevelScreen* screen = LevelScreen::Shown();
    if (patience < 1 || !screen || !screen->isInstance) return;
    const bool wasShown = tipWaitFrames >= patience;
    tipWaitFrames = tipItemControl->calIsOver ? 0 : tipWaitFrames + 1;
    if (tipWaitFrames == patience) screen->RefreshLvStateTip(true, LangConfigHelper::Tip_Calculate(), false);
    if (tipWaitFrames > 0 || !wasShown) return;
    if (screen->ShownTip() == LangConfigHelper::Tip_Calculate())
        screen->RefreshLvStateTip(false, "", false);  // else the answer has written its own
}

void MainFunUICtrl::StepQuickPass() {
    LevelControl& level = LevelControl::I();
    if (!level.startQuickPass || !Switches().openQuickPassLv) {
        quickPassClickNum = 0;
        return;
    }
    if (IsWindowOpen("GameSettleUI")) return level.StopQuickPass();
    CupCtrl& board = CupCtrl::Instance();
    if (level.curStep > 0 && !level.levelCom && board.itemControl.CheckAllCupIsIdel() &&
        tipItemControl->IsCanClickItem()) {
        tipItemControl->isStartUse = true;
        tipItemControl->UseTip(true);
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

// --- close ---

void MainFunUICtrl::CloseMainFunUIBefore() {
    DropPendingResets();
    tipShowTime.RemoveTimeCount();
    solver.Cancel();
    checkedBoard.clear();
    ItemUseOver();  // a hint that is still searched for would be charged
    propItems.Stop();
    for (MainFunPropControl* prop : Props()) prop->RecycleItem();
    CupCtrl::Instance().RecycleCups();
}

}  // namespace DrombPuzzle
