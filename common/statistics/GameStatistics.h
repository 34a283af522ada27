#pragma once
#include "engine/base/Base.h"

namespace CommonGameModule {

/// Ids of the statistics that the shared modules keep. From 100000 on they are the games' own.
struct StatisticId {
    static constexpr int Never = -1;   // always 0: a condition on it is never met
    static constexpr int Now = 10000;  // the clock, in milliseconds; changes once a second
    static constexpr int Interstitials = 10001, RewardedAds = 10002;
    static constexpr int InterstitialsToday = 10004, RewardedAdsToday = 10005;
    static constexpr int ItemsSpent = 10007, ItemsGained = 10008;  // by item id
    static constexpr int Level = 10015;                            // set by the games
    static constexpr int LevelsToday = 10016;                      // levels ended, counted by the games
    /// Counters of the current day: they begin anew at midnight, which takes nothing back from anybody.
    static constexpr int ofTheDay[] = {InterstitialsToday, RewardedAdsToday, 10009, 10010, LevelsToday, 10801};
    static constexpr int BoughtInStore = 10017, BoughtOfProduct = 10018, OfferChanged = 10019;
    static constexpr int ItemCount = 10020;  // by item id
    static constexpr int Hour = 10500, WeekDay = 10501, MonthDay = 10502;
    static constexpr int MinutesSinceNotice = 10600, MinutesUntilLaunch = 10700;  // by activity id
    static constexpr int PlayDuration = 10800;
    static constexpr int DaysSinceFirstStart = 10900, DaysPlayed = 10901, Launches = 10902;
    static constexpr int DaysSinceLaunch = 20000;  // by activity id
};

/// Named counters, in total or by sub-item, and live values such as the time. Conditions of activities, tasks and
/// stores are thresholds on them.
///
/// Each change is told on `CommonMsgDispatcher` under `MessageKey(id)`: [change as int64, key], and for a sub-item
/// [change as int64, sub, key].
struct GameStatisticsExpansion {
    using ValueFunc = std::function<int64_t(const Args&)>;

    static void AddEventCount(int id, int64_t n);
    static void AddEventCount(int id, int sub, int64_t n);
    static void SetEventCount(int id, int64_t value);
    static void SetEventCount(int id, int sub, int64_t value);
    static void ResetEventCount(int id);
    static int64_t EventCount(int id);
    static int64_t EventCount(int id, int sub);

    /// What conditions compare: the registered function's answer, else the count.
    static int64_t GameValue(int id, const Args& args = {});
    /// The statistic's decimal id.
    static const std::string& MessageKey(int id);
    /// The first function of an id stays.
    static void RegisteredValueFunc(int id, ValueFunc function);
    static bool HasValueFunc(int id);

private:
    /// Null before the start.
    static class GameStatisticsManager* Changing();
};

}  // namespace CommonGameModule
