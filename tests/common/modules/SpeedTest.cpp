#include "common/activities/ActivityManager.h"
#include "common/statistics/GameStatisticsManager.h"
#include "engine/device/Files.h"
#include "tests/common/modules/SharedGame.h"
#include "tests/support/Work.h"

namespace CommonGameModule {
namespace {

struct SpeedTest : SharedGame {
    /// The best of several runs, in milliseconds: others use the machine, too.
    static double Best(
        const std::function<void()>& work, const std::function<void()>& between = [] {}) {
        double best = 1e9;
        for (int run = 0; run < 15; ++run) {
            best = std::min(best, Cost(work));
            between();
        }
        return best;
    }
};

/// Each second all activities look at their conditions, and the records are written while the player plays.
TEST_F(SpeedTest, ManyActivitiesAndStatistics) {
    std::string rows;
    for (int id = 1; id <= 200; ++id)
        rows += Format(
            R"({0}{{"id":{1},"open":1,"noticeType":[10000],"noticeParams":["20270101000000"],"launchType":[10000,10015],)"
            R"("launchParams":["20270102000000","{2}"],"overType":[10000],"overParams":["20280101000000"]}})",
            id == 1 ? "" : ",", id + 9000, id % 2 ? 0 : 99);
    tables["PubActivityConfig"] = "{\"Datas\":[" + rows + "]}";
    Start();
    EXPECT_TRUE(ActivityControl::I().GetActivity(9001)->IsLaunched());
    EXPECT_EQ(ActivityControl::I().GetItemData(9200)->state, ActivityState::Notice);
    for (int id = 0; id < 2000; ++id) Stat::AddEventCount(300000 + id, id % 10 == 0 ? 1001 : 0, id * 37 + 1);
    Seconds(2);
    CLog::SetIsShowLog(false);

    auto* statistics = GameFramework::DataManagerPool::GetModel<GameStatisticsManager>().Get();
    const double tick = Best([] { Stat::SetEventCount(StatisticId::Now, utcMs += 1000); });
    const double save = Best(
        [&] {
            Stat::AddEventCount(300000, 1);
            statistics->OnSave();
        },
        &Files::Finish);
    CLog::SetIsShowLog(true);
    std::printf("a clock tick %.3f ms, a save %.2f ms\n", tick, save);
    EXPECT_TRUE(Within(tick, 0.5 * slower));
    EXPECT_TRUE(Within(save, 5 * slower));
    Leave();
}

}  // namespace
}  // namespace CommonGameModule
