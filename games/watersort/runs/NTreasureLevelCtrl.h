#pragma once
#include "common/timers/Countdown.h"
#include "common/timers/DayWindow.h"
#include "games/watersort/runs/ActivityLevel.h"

namespace DrombPuzzle {

/// With the day of the last hunt.
struct NTreasureLevelData : ActivityLevelDataBase, CommonGameModule::DayWindow {
    bool isAlreadyUnlock = false;
    int64_t lastTimeSpan = 0;
    int curTimeCount = 0;      // seconds left; while nothing runs, those of the hunt that can begin
    int curInitTimeCount = 0;  // its whole length
    bool lastActivityIsSuc = true;
    int culComLevelNum = 0;  // levels won since then
    int haveKeyNum = 0;
    std::vector<int> curBoxStates = {0, 0, 0};  // 1 is opened
    FIELDS_OF(ActivityLevelDataBase, isAlreadyUnlock, lastTimeSpan, curTimeCount, curInitTimeCount, lastActivityIsSuc,
              getDayLimitTimeSpam_Max, getDayLimitTimeSpam_Min, culComLevelNum, haveKeyNum, curBoxStates)
};
class NTreasureLevelManager
    : public CommonGameModule::CountdownManager<NTreasureLevelData, &NTreasureLevelData::curTimeCount,
                                                &NTreasureLevelData::lastTimeSpan> {
public:
    void UpdateDataCallBack(const std::string& json) override;
};

/// A hunt against the clock: each won level gives a key, and keys open three chests. The next hunt is shorter after a
/// success, and longer after a failure.
class NTreasureLevelCtrl : public SavedActivityLevel<ActivityLevel, NTreasureLevelManager> {
public:
    NTreasureLevelCtrl();

    bool IsAlreadyUnlock() override { return isOpenAcitivityFunc && Data().isAlreadyUnlock; }
    void CheckUnlock() override;
    int CurTimeCount() override { return Data().curTimeCount; }
    void StartActivity() override;
    void CheckStartActivityLevel() override;
    void CheckEndActivityLevel() override;
    void OnActivityReady() override;
    void EndActivity(bool success) override;
    void UpdateActivityProgress() override { ++Data().haveKeyNum; }
    void OnSecond() override;

    // --- the chests ---
    size_t curSelectBoxIndex = 0;
    int GetCurOpenBoxIndex();  // how many are open
    int GetCurNeedKeyNum();    // for the next one
    bool ActivityIsSucOver() { return GetCurOpenBoxIndex() == static_cast<int>(Data().curBoxStates.size()); }
    bool IsCanOpenBox() override {
        return isOpenAcitivityFunc && !ActivityIsSucOver() && Data().haveKeyNum >= GetCurNeedKeyNum();
    }
    /// The award set that the next chest draws from.
    int GetCurOpenBoxRewardId();
    /// Takes the keys; what was in it is the player's already.
    void OpenTreasureBox();

    int culOpenLevelCon;          // levels to be won before the next hunt
    bool isStopTimeCount = true;  // no hunt begins now: the level that comes belongs to another event

private:
    bool CanOpenNextActivity();
    void EndUnlessAtChests();
    bool isLedToChests = false;  // after the hunt's time
    CommonGameModule::Countdown time{[this] {
        return GameFramework::AwayCountdown{Data().curTimeCount, Data().lastTimeSpan};
    }};
};

}  // namespace DrombPuzzle
