#include "common/activities/ActivityControl.h"
#include "common/statistics/GameStatistics.h"
#include "common/stores/StoreActivity.h"
#include "common/tasks/TaskActivity.h"
#include "framework/data/DataManagerPool.h"
#include "games/parking/city/screens/TaskItem.h"
#include "games/parking/data/GameTypes.h"
#include "tests/play/parking/ScreensPlayer.h"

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

class ParkingSmallTasks : public ScreensPlayer {
protected:
    static std::vector<GameTask>& Three() { return Levels().taskDataManager->gameTaskGroup.gameTasks; }
    static int FinishSecond() {
        const GameTaskConfig& row = Tables().dicGameTask.At(int(TaskTp::OutCar));
        Three() = {{.taskID = int(TaskTp::GetGold)},
                   {.taskID = row.id, .taskProgress = row.target},
                   {.taskID = int(TaskTp::ImpactCar)}};
        return row.reward;
    }
    /// And another one stands there.
    bool PaidOnce(int before, int reward) {
        Wait(2.5f);
        return Gold() == before + reward && Three()[1].taskID != int(TaskTp::OutCar);
    }
};

TEST_F(ParkingSmallTasks, AFinishedOnePaysByATapInTheTownAndElsewhereByItself) {
    int before = Gold(), reward = FinishSecond();
    UIModule::I().Open("Proj_Tavik.UI.MainUI", "TaskUI");
    ASSERT_TRUE(WaitForWindow("TaskUI"));
    Wait(2);
    EXPECT_EQ(Gold(), before);
    ASSERT_TRUE(TapWhenReady("btn_finish_task "));
    TapWhenReady("btn_finish_task ", 0.1f);
    EXPECT_TRUE(PaidOnce(before, reward));
    ASSERT_TRUE(TapWhenReady("btnClose") && WaitUntilClosed("TaskUI"));

    before = Gold(), reward = FinishSecond();
    UIModuleHelp::Open("tavik_GameCompleteUI");  // has rows for them
    ASSERT_TRUE(WaitFor("TaskItem2", 3));
    auto* row = New<UI::MainMenu::TaskItem>();
    row->SetData(1, Three()[1]);
    row->InstantiateNoNewItem(Find("TaskItem2"));
    EXPECT_TRUE(PaidOnce(before, reward));
    EXPECT_EQ(Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
