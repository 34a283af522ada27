#pragma once
#include "common/timers/DayWindow.h"
#include "framework/core/games/ControlBase.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/rewards/RewardSystem.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct OnlineRewardData : CommonGameModule::DayWindow {
    bool isAreadyUnlock = false;
    int curDayOnlienTime = 0;            // seconds played on that day
    std::vector<int> curAlreadGetStage;  // stages whose gift was taken
    FIELDS(isAreadyUnlock, getDayLimitTimeSpam_Max, getDayLimitTimeSpam_Min, curDayOnlienTime, curAlreadGetStage)
};

class OnlineRewardManager : public GameFramework::RecordManager<OnlineRewardData> {
public:
    void UpdateDataCallBack(const std::string& json) override;
    /// A new day begins.
    void UpdateLimTimeSpan();
};

/// A gift for each stage.
class OnlineRewardSystem : public RewardSystem<ComRewardData> {
public:
    OnlineRewardSystem();
    ComRewardData RewardOf(int stage);

private:
    std::vector<ComRewardData> rewards;
};

/// Gifts for time spent in the game. It counts while the game runs; each day begins anew.
class OnlineRewardControl : public GameFramework::ControlBase<OnlineRewardControl>, public LevelEvents {
public:
    std::vector<int> stageTimes;  // seconds, rising

    void OnInit() override;
    void OnDispose() override;
    void OnNewLevel() override { CheckIsUnlock(); }
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

    void CheckIsUnlock();
    bool isAreadyUnlock() const;
    int CurDayOnlienTime() const { return record->curDayOnlienTime; }
    const std::vector<int>& CurAlreadGetStage() const { return record->curAlreadGetStage; }
    int64_t GetDayLimitTimeSpam_Min() const { return record->getDayLimitTimeSpam_Min; }
    int64_t GetDayLimitTimeSpam_Max() const { return record->getDayLimitTimeSpam_Max; }

    /// The last stage that was reached; -1 for none.
    int GetCurStage() const;
    bool IsTaken(int stage) const;
    bool IsAllTaken() const { return CurAlreadGetStage().size() >= stageTimes.size(); }
    bool CheckHaveRewardGet() const;
    /// 0 behind the last stage.
    int GetNextStageGapTime() const;
    ComRewardData GetCurGiftInfo(int stage) const;
    /// Takes the gifts of all stages that were reached.
    void GetCurGift();
    /// Home screen and window follow.
    void RefreshOnlineRewarsShow();

    // --- for the debug window ---
    void AddTimeCount(int seconds);
    std::string GetStageTimes() const;
    /// "2;5;10", in minutes.
    void SetStageTimes(const std::string& minutes);

protected:
    void OnDestroyed() override { DestroyNow(rewardSystem); }

private:
    void Tick();
    void StartTicking();
    void OnGamePause(const Args& args);

    GameFramework::SavedRecord<OnlineRewardManager> record;
    Ref<OnlineRewardSystem> rewardSystem;
    GameFramework::NormalTimeHelper ticker{GameFramework::TimeType::EverySec};
    int unlockLevel = 0;
    bool hears = false;             // of pauses
    std::pair<bool, bool> entry{};  // whether the home screen shows it, and as ready
};

}  // namespace DrombPuzzle
