#pragma once
#include "games/watersort/runs/ActivityLevel.h"

namespace DrombPuzzle {

class GiftLevelManager : public GameFramework::RecordManager<ActivityLevelDataBase> {};

/// Every so many levels, one holds a gift.
class GiftLevelCtrl : public SavedActivityLevel<ActivityLevel, GiftLevelManager> {
public:
    GiftLevelCtrl();
    void UpdateOldData() override;
    void CheckStartActivityLevel() override;
    void ScheduleNextActivity() override;
    void OnActivityReady() override { StartActivity(); }
    void OnStartActivityLevel() override;
    void EndActivity(bool scheduleNext) override;
    /// The gift was taken.
    void Finish();
};

}  // namespace DrombPuzzle
