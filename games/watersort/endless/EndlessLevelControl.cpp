#include "games/watersort/endless/EndlessLevelControl.h"

#include "framework/data/AddClasses.h"
#include "framework/tools/CLog.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/services/AdControl.h"
#include "games/watersort/toolkit/WindowsByName.h"

namespace DrombPuzzle {

void EndlessLevelManager::OnSave() {
    if (auto* mode = EndlessLevelControl::TryGet()) mode->SaveCurLevelCups();
    RecordManager::OnSave();
}

void EndlessLevelControl::RegisterClasses(ClassRegistry& registry) {
    GameFramework::AddRecords<EndlessLevelManager>(registry, "DrombPuzzle");
}

void EndlessLevelControl::OnInit() {
    record.Find();
    run.data = *record;
    run.levelRules = EndlessRun::ParseLevelRules(Settings().endLevelTLevelRule);
    SetUp(LevelConfigType::LevelEndlessConfig_NoLimt);
}

void EndlessLevelControl::SetIsAlreadyUnlock(bool on) {
    record->isAlreadyUnlock = run.data.isAlreadyUnlock = on;
    LevelControl::I().SaveSoon();
}

void EndlessLevelControl::SetCurRestartTimes(int times) {
    run.data.curRestartTimes = record->curRestartTimes = times;
    LevelControl::I().SaveSoon();
}

// --- the run that is kept ---

void EndlessLevelControl::ResetLevelData() {
    run.data.maxComCupNum = std::max({run.data.maxComCupNum, run.data.culComCups, runMaxComCupNum});
    runMaxComCupNum = 0;
    EndlessMode::ResetLevelData();
    run.data.curRestartTimes = Settings().restartInitTimes;
    *record = run.data;
}

void EndlessLevelControl::AddComCupNum(int tubes) {
    EndlessMode::AddComCupNum(tubes);
    runMaxComCupNum = std::max(runMaxComCupNum, run.data.culComCups);
    if (tubes > 0 && isInModelState) AdControl::I().ShowJyvEndlessInsertInsertAD(run.data.culComCups);
}

void EndlessLevelControl::SaveCurLevelCups() {
    const CupCtrl* board = CupCtrl::TryGet();
    // a run that is over has been paid, and its board stands there still
    if (!isInModelState || isRestartModel || !board || !LevelControl::I().levelLoadCom ||
        !board->curInComingCups.empty() || !board->itemControl.IsLoaded())
        return;
    CLog::Log("数据存档！！！");
    run.data.levelDataStr = board->itemControl.GetCurCupStrA();
    run.data.cups = board->itemControl.CupsPerRow();
    run.data.stepRecoder = CupCtrl::Instance().levelDataRecoder.cupStepRecoder;
    const bool isNew = record->levelDataStr != run.data.levelDataStr;
    *record = run.data;
    if (isNew) LevelControl::I().SaveSoon();
}

void EndlessLevelControl::EnterModel() {
    if (isRestartModel) ResetLevelData();
    run.data = *record;
    // a kept board without a drop could never go on
    const std::vector<std::string>& kept = run.data.levelDataStr;
    if (std::all_of(kept.begin(), kept.end(), [](const std::string& tube) { return tube.empty() || tube == "#"; })) {
        ResetLevelData();
        DealFirstLevel();
    } else {
        run.levelConfig = dicLevel().Find(run.data.curUseLevelIndex);
        if (!run.levelConfig && !dicLevel().Empty()) run.levelConfig = &dicLevel().begin()->second;
        run.curCupWaterNum = run.levelConfig ? run.levelConfig->cupWaterNum : UsualLayers;
        run.RefreshMaskModel();
    }
    isRecordBroken = run.data.culComCups > run.data.maxComCupNum;
    CLog::Log("清除步骤：ReadSaveRecode！！！");
    CupCtrl::Instance().levelDataRecoder.cupStepRecoder = run.data.stepRecoder;
    EndlessMode::EnterModel();
}

void EndlessLevelControl::ExitModel(bool backHome, bool isPassLevelBack) {
    if (!isRestartModel) SaveCurLevelCups();
    EndlessMode::ExitModel(backHome, isPassLevelBack);
}

void EndlessLevelControl::ResetRank() {
    CLog::Log("清除步骤：ResetRank！！！");
    OpenWindow("EndlessRestartPopUI");
}

bool EndlessLevelControl::DealsWithNoWay(bool isOver) {
    if (isOver || CurRestartTimes() < 1) StartPopGameSettleCor();
    return true;
}

// --- its end ---

void EndlessLevelControl::ShowModelEnd() {
    isRestartModel = true;
    OpenWindow("EndLessEndUI");
}

int EndlessLevelControl::GetInitRewardCoin(bool) {
    const int coins = run.data.culComCups * Settings().endlessLevelLimTCoinP;
    LevelControl::I().AddCoin(coins);
    // in the same save the run is over: whoever is cut off now isn't paid for it again
    const int best = std::max({run.data.maxComCupNum, run.data.culComCups, runMaxComCupNum});
    *record = {.isAlreadyUnlock = true, .maxComCupNum = best, .curRestartTimes = Settings().restartInitTimes};
    return coins;
}

int EndlessLevelControl::GetRewardCoinRatio(bool) const { return Settings().endlessLevelLimTCoinRatio; }

}  // namespace DrombPuzzle
