#pragma once
#include "common/timers/Countdown.h"
#include "games/watersort/runs/ActivityLevel.h"

namespace DrombPuzzle {

struct TreasureLevelData : ActivityLevelDataBase {
    int64_t lastTimeSpan = 0;
    int curTimeCount = 0;     // seconds left to reach the key
    bool isKeyFound = false;  // and its chest not opened yet
    FIELDS_OF(ActivityLevelDataBase, lastTimeSpan, curTimeCount, isKeyFound)
};
class TreasureLevelManager
    : public CommonGameModule::CountdownManager<TreasureLevelData, &TreasureLevelData::curTimeCount,
                                                &TreasureLevelData::lastTimeSpan> {};

/// A chest stands on one level and its key on a later one, which must be won in time. In use where there is no hunt.
class TreasureLevelCtrl : public SavedActivityLevel<ActivityLevel, TreasureLevelManager> {
public:
    TreasureLevelCtrl();
    int CurTimeCount() override { return Data().curTimeCount; }
    int initTimeCount() const;

    void UpdateOldData() override;
    /// The player takes the chest on.
    void InitStartTreasureLevel();
    /// The key was lost: it lies on another level now.
    void ResetLevel();
    /// The chest is open.
    void Finish();
    void StartActivity() override;
    void ScheduleNextActivity() override;
    void OnStartActivityLevel() override;
    void OnActivityReady() override;
    void EndActivity(bool scheduleNext) override;

private:
    CommonGameModule::Countdown time{[this] {
        return GameFramework::AwayCountdown{Data().curTimeCount, Data().lastTimeSpan};
    }};
};

}  // namespace DrombPuzzle
