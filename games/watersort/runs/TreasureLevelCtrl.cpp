#include "games/watersort/runs/TreasureLevelCtrl.h"

#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "games/watersort/services/AdControl.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

TreasureLevelCtrl::TreasureLevelCtrl()
    : SavedActivityLevel(ActivityLevelType::TreasureBoxLevel, !Switches().isOpenNTreasure) {
    TreasureLevelData& data = Data();
    if (data.startLevelIndex < 1) {
        data.startLevelIndex = Settings().BoxStartLevel;
        data.endLevelIndex = data.startLevelIndex + Settings().BoxStartToKey;
    }
    time.onEnd = [this] {
        EndActivity(false);
        Home::I().ShowAnnounced();
    };
}

int TreasureLevelCtrl::initTimeCount() const { return Settings().BoxKeyTime; }

void TreasureLevelCtrl::UpdateOldData() {
    const auto home = GameFramework::DataManagerPool::GetModel<HomeLevelDataManager>();
    if (!isOpenAcitivityFunc || !home || !home->data()) return;
    const HomeLevelData& old = *home->data();
    TreasureLevelData& data = Data();
    data.startLevelIndex = old.CurBoxOpenLevel;
    data.endLevelIndex = old.CurKeyLevel;
    data.isInActivity = old.IsInFindKey;
    data.curTimeCount = old.curTimeDown;
    data.lastTimeSpan = ParseInt64(old.lastTimeStampStr).value_or(0);
    if (data.lastTimeSpan == 0)
        CLog::LogByColor(LogTAG::GameTAG1, "FF0000",
                         "HomeLevelDataManager时间戳转换失败:" + std::to_string(old.lastTimestamp));
    if (!data.isInActivity && PlayerProgress::I().CurMaxLevelIndex() >= data.endLevelIndex) {
        ScheduleNextActivity();
        data.isInActivity = true;
    }
}

// --- the search ---

void TreasureLevelCtrl::OnActivityReady() { Announce(PopUIType::GetTreaseBoxUI, {"TreasureTipUI"}); }

void TreasureLevelCtrl::InitStartTreasureLevel() {
    if (!isOpenAcitivityFunc) return;
    time.Start(initTimeCount());
    ActivityLevel::StartActivity();
}

void TreasureLevelCtrl::StartActivity() {
    ActivityLevel::StartActivity();
    time.Resume();
    if (Data().curTimeCount < 1) EndActivity(false);  // it ran out, and the player hasn't been told
}

void TreasureLevelCtrl::OnStartActivityLevel() {
    ZephSDK::ReportManager::Instance().StartGameModel(GameFramework::MineGameModel::LevelModel);
    AdControl::I().ReportActivityStart(activityLevelType, Data().startLevelIndex, Data().endLevelIndex);
}

/// Found in time, or lost.
void TreasureLevelCtrl::EndActivity(bool) {
    TreasureLevelData& data = Data();
    data.isKeyFound = data.isKeyFound || data.curTimeCount > 0;
    time.Stop();
    Announce(data.isKeyFound ? PopUIType::GetTreaseKeyUI : PopUIType::LoseKeyUI, {"TreasureTipUI", "GiftGetUI"});
    PlayerProgress::I().SaveSoon();
}

void TreasureLevelCtrl::Finish() {
    ReportActivityReward();
    Data().isInActivity = Data().isKeyFound = false;
    ScheduleNextActivity();
}

// --- where it is ---

void TreasureLevelCtrl::ResetLevel() {
    TreasureLevelData& data = Data();
    AddReservedLevel(Events().giftLevelCtrl->Data().startLevelIndex);
    AddReservedEvent(*Events().raceLevelCtrl, -1, 0);
    data.endLevelIndex = SkipReservedLevels(PlayerProgress::I().CurMaxLevelIndex() + Settings().FailNextBox);
    AdControl::I().ReportActivityReset(activityLevelType, data.startLevelIndex, data.endLevelIndex);
}

void TreasureLevelCtrl::ScheduleNextActivity() {
    TreasureLevelData& data = Data();
    const int gift = Events().giftLevelCtrl->Data().startLevelIndex;
    CLog::Log(Format("更新宝箱关卡前：{0}:{1}：{2}", data.startLevelIndex, data.endLevelIndex, gift));
    AddReservedLevel(gift + 1);
    AddReservedEvent(*Events().raceLevelCtrl, 0, 1);
    AddReservedDiamondLevels(1);
    data.startLevelIndex = SkipReservedLevels(data.endLevelIndex + Settings().CompleteNextBox);
    AddReservedLevel(gift);
    AddReservedEvent(*Events().raceLevelCtrl, -1, 0);
    AddReservedDiamondLevels(0);
    data.endLevelIndex = SkipReservedLevels(data.startLevelIndex + Settings().BoxStartToKey);
    CLog::Log(Format("更新宝箱关卡后：{0}:{1}", data.startLevelIndex, data.endLevelIndex));
}

}  // namespace DrombPuzzle
