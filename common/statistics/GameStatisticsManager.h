#pragma once
#include "common/statistics/GameStatistics.h"
#include "framework/data/DataManagerBase.h"

namespace CommonGameModule {

class GameStatisticsOffNetStrategy;

struct StatisticsItemData {
    int eventId = 0;
    int64_t count = 0;
    FIELDS(eventId, count)
};
struct GameStatisticsData {
    int StatisticsEvent = 0;
    int64_t count = 0;
    std::vector<StatisticsItemData> items;
    FIELDS(StatisticsEvent, count, items)
};
struct GameStatisticsJsonData {
    int64_t firstStartTimeStamp = 0;
    int64_t lastRefreshTimeStamp = 0;
    std::vector<GameStatisticsData> datas;
    FIELDS(firstStartTimeStamp, lastRefreshTimeStamp, datas)
};

/// Keeps the counts. Games use `GameStatisticsExpansion`.
class GameStatisticsManager : public GameFramework::DataManagerBase {
public:
    using Statistics = OrderedMap<int, GameStatisticsData>;
    /// Sees record and counts before each save.
    static inline std::function<void(const GameStatisticsJsonData&, const Statistics&)> SaveDataDel;

    GameStatisticsManager();
    ~GameStatisticsManager() override;
    std::string DataKey() const override { return "CommonGameModule" + DataManagerBase::DataKey(); }
    void OnInit() override;
    /// Does nothing before the record was read.
    void OnSave() override;
    void OnRelease() override;
    void UpdateDataCallBack(const std::string& text) override;
    void InitStrategy();
    void Tick();
    /// Whether anything but the clock has changed since the last save.
    bool IsDirty() const { return isDirty; }

    // Each change is told on the shared bus.
    void Add(int id, int64_t n);
    void Add(int id, int sub, int64_t n);
    /// 0 takes the statistic away, with its sub-items.
    void Set(int id, int64_t value);
    void Set(int id, int sub, int64_t value);
    void Reset(int id);
    int64_t Count(int id) const;
    /// The main count where it has no sub-items.
    int64_t Count(int id, int sub) const;

private:
    void Publish(int id, Args change);
    void OnRegisterMessage(const Args& args);
    void OnSetMessage(const Args& args);

    GameStatisticsJsonData jsonData;
    Statistics statistics;
    std::unique_ptr<GameStatisticsOffNetStrategy> strategy;
    bool loaded = false;
    bool isDirty = false;
};

}  // namespace CommonGameModule
