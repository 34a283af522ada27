#include "games/watersort/endless/EndlessLevelCtrlBase.h"

#include "engine/input/Input.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/endless/EndlessLevelFactory.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelScreen.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/services/AdControl.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

namespace {

Routine EndRun() {
    co_await Until([] { return Clock::I().timeScale == 1; });  // an ad or a pause may lie over the level
    AdControl::I().ShowInsertAD(false, false);
    co_await RealSeconds(0.5);
    if (EndlessMode* mode = Endless().Open()) mode->ShowModelEnd();
}

}  // namespace

void EndlessMode::SetUp(LevelConfigType table) {
    levelModelType = LevelModelType::EndlessTimeLevel;
    isInModelState = false;
    ReadLevels(table);
    run.chances = {Settings().endlessMaskR, Settings().endlessStartMaskR, Settings().endlessFifR,
                   Settings().endlessStartFifR};
    CheckIsUnlock();
}

void EndlessMode::OnLevelsRead() {
    ConfigMgr& tables = ConfigMgr::Instance();
    tables.ClassifyEndlessLevelConfig(dicLevel());
    run.SetLevels(dicLevel(), tables.initLevelConfigsInEndless);
}

void EndlessMode::CheckIsUnlock() {
    const bool isOpen = Switches().isOpenEndlessModel;
    CLog::Log(Format("CheckIsUnlock:{0}", isOpen));
    if (!isOpen || IsAlreadyUnlock() || LevelControl::I().ReachedLevel() < Settings().endlessLevelShowCon + 1) return;
    Home::I().AddInPopUI(PopUIType::EndlessLevelUnlockUI);
    Unlock();
}

// --- a run ---

void EndlessMode::ResetLevelData() {
    CLog::Log("清除步骤：ResetLevelData！！！");
    run.Reset();
    isRecordBroken = false;
    std::erase(PlayerProgress::I().UseAddCupLevels(), GetLevelReportIndex());
    CupCtrl::Instance().levelDataRecoder.cupStepRecoder.clear();
}

void EndlessMode::DealFirstLevel() {
    const LevelConfig* level = run.PickNextLevel();
    if (!level) return;
    run.RefreshMaskModel();
    run.curCupWaterNum = level->cupWaterNum;
    run.data.cups = level->cups;
    run.data.levelDataStr = level->waters;
}

void EndlessMode::EnterModel() {
    isRestartModel = false;
    restartTipWait = 0;
    LevelMode::EnterModel();
}

void EndlessMode::OnModelLevelStart() {
    ZephSDK::ReportManager::Instance().StartGameModel(GameFramework::MineGameModel::InterminableModel);
}

void EndlessMode::ExitModel(bool backHome, bool isPassLevelBack) {
    settleRoutine.Stop();
    if (isRestartModel) ResetLevelData();
    CupCtrl::Instance().curInComingCups.clear();
    LevelMode::ExitModel(backHome, isPassLevelBack);
}

/// A player who sees no pour is told after a while that he may deal anew.
void EndlessMode::StepRestartTip(float seconds) {
    LevelScreen* screen = isInModelState ? LevelScreen::Shown() : nullptr;
    if (!screen || !screen->isInstance) return;
    const auto& touches = Input::Touches();
    const bool isPressed = std::any_of(touches.begin(), touches.end(),
                                       [](const Touch& touch) { return touch.phase == TouchPhase::Began; });
    if (!noWayIsShow || isPressed) {
        if (std::exchange(restartTipWait, 0) != 0) screen->RefreshRestartTipShow(false);
        return;
    }
    if (!run.data.isFirstStart) return;
    restartTipWait += seconds;
    if (restartTipWait * 1000 <= static_cast<float>(Settings().showEndTipT)) return;
    run.data.isFirstStart = false;
    screen->RefreshRestartTipShow(true);
}

// --- tubes ---

std::string EndlessMode::GetNextLevelData() {
    std::vector<EndlessRun::OpenTube> board;
    const CupCtrl& cups = CupCtrl::Instance();
    for (const auto& cup : cups.itemControl.cupItemCtrls)
        if (cup && !cup->cupItemData.isFillCom)
            board.push_back({cups.levelDataRecoder.GetPareOperateColorID(cup->cupItemData.index, true),
                             cup->CurCanReceiveNum(),
                             ReadTube(cups.levelDataRecoder.GetCupDataStr(cup->cupItemData.index))});
    return run.GetNextLevelData(board);
}

void EndlessMode::RevocaData(const std::string& tube) {
    CLog::Log("dealStep:步骤数据回退：" + tube);
    run.RevocaData(tube);
}

bool EndlessMode::CheckIsNeedRefreshDoub() const {
    const bool hasTube = Contains(PlayerProgress::I().UseAddCupLevels(), -1);
    const int tubes = static_cast<int>(CupCtrl::Instance().itemControl.cupItemCtrls.size());
    return RandomHelper::RandomPercent(Settings().endlessDoubR) && tubes + !hasTube < Settings().endlessDoubLim &&
           curComCupNum() + 1 >= Settings().endlessStartDoubR;
}

void EndlessMode::AddComCupNum(int tubes) {
    const int record = run.data.maxComCupNum;  // from before the run
    const bool beats = record > 0 && tubes > 0 && curComCupNum() == record;
    run.data.culComCups += tubes;
    if (!isInModelState) return;
    GameFramework::MsgDispatcher::SendMessage(Msg::RefreshComCupNumShowInEndless);
    if (beats && !std::exchange(isRecordBroken, true)) GameFramework::MsgDispatcher::SendMessage(Msg::BreakRecord);
}

// --- its end ---

void EndlessMode::StartPopGameSettleCor() {
    settleRoutine.Stop();
    if (!isInModelState) return;
    isInModelState = false;
    settleRoutine = LevelControl::I().scope.Start(EndRun());
}

}  // namespace DrombPuzzle
