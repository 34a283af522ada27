#include "common/activities/ActivityControl.h"
#include "common/statistics/GameStatistics.h"
#include "common/stores/StoreActivity.h"
#include "common/tasks/TaskActivity.h"
#include "framework/data/DataManagerPool.h"
#include "games/parking/data/GameTypes.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

namespace Tasks = CommonGameModule::Activity::Task;
using CommonGameModule::Activity::Store::StoreActivity;
using Statistics = CommonGameModule::GameStatisticsExpansion;
using CommonGameModule::ActivityControl, CommonGameModule::ActivityID;

/// Progress on cars that left the board, of the day's tasks; -1 where there is no such task.
int64_t CarsCounted() {
    const auto* day = Tasks::TaskActivity::Set(1);
    if (day && day->taskData)
        for (const auto& task : day->taskData->tasks)
            for (const Tasks::Condition& condition : task->conditions)
                if (condition.key == Stat::CarOut) return condition.value;
    return -1;
}

/// Tasks and shelf stand from the first start on, count what is played, and are kept.
TEST(ParkingTasks, ADayBeginsWithTasksAndAShelf) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    ASSERT_TRUE(Tasks::TaskActivity::Set(1) && Tasks::TaskActivity::Set(2));
    EXPECT_EQ(Tasks::TaskActivity::Set(1)->taskData->tasks.size(), 5u);
    EXPECT_EQ(Tasks::TaskActivity::Set(2)->taskData->tasks.size(), 5u);
    const auto* stores = ActivityControl::I().GetActivity<StoreActivity>(ActivityID::Store);
    ASSERT_TRUE(stores);
    ASSERT_EQ(stores->storeDic.Count(), 1u);
    EXPECT_EQ(stores->storeDic.Nth(0).second->shopDataList.size(), 4u);

    ASSERT_EQ(CarsCounted(), 0);
    const int cars = player.Game().TotalCars();
    ASSERT_TRUE(player.PlayLevel()) << player.Errors();
    player.Wait(1);
    EXPECT_EQ(CarsCounted(), cars);
    EXPECT_EQ(Statistics::EventCount(Stat::LoginDays), 1);

    player.Wait(1);
    GameFramework::DataManagerPool::SaveData();
    player.KillAndRestart();
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    EXPECT_EQ(CarsCounted(), cars);
    player.Wait(1);
    EXPECT_EQ(Statistics::EventCount(Stat::LoginDays), 1) << "it is still the same day";
}

}  // namespace
}  // namespace Proj_Tavik
