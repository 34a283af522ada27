#pragma once
#include "common/statistics/GameStatisticsManager.h"
#include "framework/core/time/DateTime.h"

namespace CommonGameModule {

/// Where the shared statistics come from: the clock, ads, items, purchases, launches and days.
class GameStatisticsOffNetStrategy : public Object {
public:
    explicit GameStatisticsOffNetStrategy(GameStatisticsManager& manager) : manager(manager) {}
    ~GameStatisticsOffNetStrategy() override { StopListening(); }

    void Listen();
    /// The record was read; `isFirst` unless it came once more from the cloud.
    void Start(GameStatisticsJsonData& record, bool isFirst);
    void Update();
    /// The time of the statistics clock, measured now.
    int64_t Now() const;

private:
    void StopListening();
    void RegisterValues();
    void SyncClock();
    void PublishCalendar();
    int64_t Elapsed() const;

    void OnDailyRefresh(int64_t time);
    void OnActivityLaunched(const Args& args);
    void OnInterstitial();
    void OnAdsPlayed(const Args& args);
    void OnServerTime(const Args& args);
    void OnItemChange(const Args& args);
    void OnProductReset(const Args& args);
    void OnProductReward(const Args& args);

    GameStatisticsManager& manager;
    GameStatisticsJsonData* record = nullptr;
    int64_t clockBaseMs = 0, clockSyncRealtimeMs = 0;
    float secondTimer = 0, durationTimer = 0;
    bool usesServerTime = false;              // in a released app
    std::array<int, 3> calendar{-1, -1, -1};  // hour, week day and day of the month as they were told last
};

}  // namespace CommonGameModule
