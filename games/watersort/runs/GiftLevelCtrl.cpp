#include "games/watersort/runs/GiftLevelCtrl.h"

#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/data/SaveRecords.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/modes/PlayerProgress.h"
#include "games/watersort/runs/ActivityLevelFactory.h"
#include "sdk/managers/ReportManager.h"

namespace DrombPuzzle {

GiftLevelCtrl::GiftLevelCtrl() : SavedActivityLevel(ActivityLevelType::GiftLevel, true) {
    ActivityLevelDataBase& data = Data();
    if (data.startLevelIndex < 1) data.startLevelIndex = data.endLevelIndex = Settings().GiftStartLevel;
}

void GiftLevelCtrl::UpdateOldData() {
    const auto home = GameFramework::DataManagerPool::GetModel<HomeLevelDataManager>();
    if (!home || !home->data()) return;
    const int gift = home->data()->CurGiftLevel;
    Data() = {gift, gift, gift < PlayerProgress::I().CurMaxLevelIndex()};
}

/// A gift that lies behind the player (he has come from an earlier release, or has skipped it) is one of the next.
void GiftLevelCtrl::CheckStartActivityLevel() {
    ActivityLevelDataBase& data = Data();
    if (const int behind = ReachedLevel() - data.endLevelIndex, gap = std::max(1, Settings().GiftPerLevel);
        !data.isInActivity && behind > 0) {
        data.endLevelIndex += (behind - 1) / gap * gap;
        while (data.endLevelIndex < ReachedLevel()) ScheduleNextActivity();
    }
    ActivityLevel::CheckStartActivityLevel();
}

void GiftLevelCtrl::ScheduleNextActivity() {
    ActivityLevelDataBase& data = Data();
    CLog::Log(Format("更新礼包关卡前{0}:{1}", data.startLevelIndex, data.endLevelIndex));
    AddReservedEvent(*Events().treasureLevelCtrl, -1, 0);
    AddReservedEvent(*Events().raceLevelCtrl, -1, 0);
    AddReservedDiamondLevels(0);
    data.startLevelIndex = data.endLevelIndex =
        SkipReservedLevels(data.endLevelIndex + std::max(1, Settings().GiftPerLevel));
    CLog::Log(Format("更新礼包关卡后{0}:{1}", data.startLevelIndex, data.endLevelIndex));
}

void GiftLevelCtrl::OnStartActivityLevel() {
    ZephSDK::ReportManager::Instance().StartGameModel(Settings().GiftLevelName);
}

void GiftLevelCtrl::EndActivity(bool scheduleNext) {
    Home::I().AddInPopUI(PopUIType::GetGiftUI);
    if (scheduleNext) ScheduleNextActivity();
}

void GiftLevelCtrl::Finish() {
    ReportActivityReward();
    Data().isInActivity = false;
}

}  // namespace DrombPuzzle
