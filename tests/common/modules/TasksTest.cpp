#include "common/tasks/TaskActivity.h"
#include "tests/common/modules/SharedGame.h"

namespace CommonGameModule::Activity::Task {
namespace {

using testing::ElementsAre;
using TaskPtr = std::shared_ptr<TaskItemData>;

struct TasksTest : SharedGame {
    static constexpr int Daily = 1, Weekly = 2, Gold = 1001, Points = 1101;

    static ChildTaskActivity& Set(int id = Daily) { return *TaskActivity::Set(id); }
    static TaskList Tasks(int id = Daily) { return Set(id).taskData->tasks; }
    static std::vector<int> Ids(int id = Daily) {
        std::vector<int> ids;
        for (const auto& task : Tasks(id)) ids.push_back(task->id);
        return ids;
    }
    static int64_t NextDraw(int id = Daily) { return Set(id).taskData->ext->nextRefreshTimeStamp; }
    static void Finish(const TaskPtr& task) {
        for (size_t i = 0; i < task->conditions.size(); ++i) {
            const Condition& condition = task->conditions[i];
            if (condition.arg.empty())
                Stat::AddEventCount(condition.key, task->Target(i));
            else
                Stat::AddEventCount(condition.key, condition.arg[0], task->Target(i));
        }
    }
    static void ClaimAll(int id = Daily) {
        for (const auto& task : Tasks(id)) Finish(task);
        for (const auto& task : Tasks(id)) Set(id).TaskComplete(task->uid);
    }
    /// One set with one group over these tasks.
    void Small(const std::string& tasks, const std::string& group, const std::string& set = "") {
        tables["PubTaskConfig"] = "{\"Datas\":[" + tasks + "]}";
        tables["PubTaskGroupConfig"] =
            R"({"Datas":[{"Id":101,"activityId":1,"taskGroupId":11,"taskGroupRandom":10000,)" + group + "}]}";
        if (!set.empty())
            tables["PubTaskActivityConfig"] =
                R"({"Datas":[{"id":1,"refreshPeriod":2,"refreshParams":[0],)" + set + "}]}";
    }
};

TEST_F(TasksTest, ADayOfTasks) {
    Start();
    ASSERT_EQ(Tasks().size(), 5u);
    ASSERT_EQ(Tasks(Weekly).size(), 5u);
    const std::vector<int> drawn = Ids();
    int told = 0;
    const CommonMsgDispatcher::EventHandler hears([&](const Args& args) {
        if (args[0].As<int>() == Daily) told += !args[1].Get<TaskList>().empty();
    });
    CommonMsgDispatcher::AddEventListener("CommonModule_RefreshTaskList", hears);

    const TaskPtr task = Tasks().back();
    EXPECT_EQ(task->BtnState(), RewardBtnState::Goto);
    Set().TaskComplete(task->uid);
    EXPECT_EQ(task->state, 0) << "not reached yet";
    Finish(task);
    EXPECT_GT(told, 0);
    EXPECT_EQ(task->BtnState(), RewardBtnState::Get);
    EXPECT_EQ(Tasks().front()->uid, task->uid) << "what can be claimed stands first";
    Set().TaskComplete(task->uid);
    Set().TaskComplete(task->uid);
    EXPECT_EQ(task->BtnState(), RewardBtnState::HaveGet);
    EXPECT_EQ(Items(Points), 20) << "paid once";
    EXPECT_EQ(Set().taskData->ext->livenessValue, 20);

    // A reward for points: not before it is reached, and once.
    const auto boxes = Set().taskData->ext->GetLivenessItems();
    TestItems::got.clear();
    for (const int box : {boxes[1].id, boxes[0].id, boxes[0].id}) Set().GetLivenessReward(box);
    EXPECT_THAT(TestItems::got, ElementsAre(RewardData(Gold, 30)));

    Restart();
    EXPECT_EQ(Set().GetTask(task->uid)->state, 1);
    EXPECT_EQ(Set().taskData->ext->livenessValue, 20);
    EXPECT_EQ(Set().taskData->ext->GetLivenessItems()[0].state, 1);
    std::vector<int> kept = Ids(), before = drawn;
    std::sort(kept.begin(), kept.end());
    std::sort(before.begin(), before.end());
    EXPECT_EQ(kept, before);

    const auto weekly = Ids(Weekly);
    GoTo("20270114000001");
    EXPECT_EQ(Tasks().size(), 5u);
    EXPECT_EQ(Tasks().front()->state, 0);
    EXPECT_EQ(Set().taskData->ext->livenessValue, 0);
    EXPECT_EQ(Ids(Weekly), weekly) << "until Monday";
    EXPECT_EQ(GameFramework::TimeHelper::ToDateTime(NextDraw(Weekly)).Text("MM-dd"), "01-18");
}

TEST_F(TasksTest, AWeeksTaskKeepsWhatTheDaysCounted) {
    Small(
        R"({"id":1,"taskGroupId":11,"weight":1,"conditionParams":[{"datas":[10016,9]}],"rewards":[{"datas":[1001,9]}]})",
        "\"taskGroupCount\":1");
    Start();
    Stat::AddEventCount(StatisticId::LevelsToday, 4);
    Stat::ResetEventCount(StatisticId::LevelsToday);  // at midnight
    EXPECT_EQ(Tasks().front()->Progress(), 4);
    Stat::AddEventCount(StatisticId::LevelsToday, 2);
    EXPECT_EQ(Tasks().front()->Progress(), 6);
}

TEST_F(TasksTest, RewardsThatWereReachedArePaidAtTheEndOfTheDay) {
    Start();
    ClaimAll();
    EXPECT_EQ(Set().taskData->ext->livenessValue, 100);
    TestItems::got.clear();
    GoTo("20270114000001");
    EXPECT_EQ(TestItems::got.size(), 5u);
}

TEST_F(TasksTest, ProgressOfEveryConditionSurvivesARestart) {
    Small(
        R"({"id":1,"taskGroupId":11,"weight":1,"conditionParams":[{"datas":[200001,5]},{"datas":[200002,7,3]}],"rewards":[{"datas":[1001,9]}]})",
        "\"taskGroupCount\":1");
    Start();
    Stat::AddEventCount(200002, 7, 2);
    Stat::AddEventCount(200002, 8, 2);
    Stat::AddEventCount(200002, 2);
    Restart();
    TaskPtr task = Tasks().front();
    EXPECT_EQ(task->Progress(0), 0);
    EXPECT_EQ(task->Progress(1), 2) << "only its own sub-item";
    Stat::AddEventCount(200002, 7, 1);
    EXPECT_FALSE(task->CanComplete()) << "both are needed";
    Stat::AddEventCount(200001, 9);
    Stat::AddEventCount(200001, -4);
    EXPECT_TRUE(task->CanComplete());
    Stat::AddEventCount(200001, -50);
    EXPECT_EQ(task->Progress(0), 0) << "never below nothing";
    Stat::AddEventCount(200001, std::numeric_limits<int64_t>::max());
    Stat::AddEventCount(200001, 5);
    EXPECT_EQ(task->Progress(0), std::numeric_limits<int64_t>::max());
}

TEST_F(TasksTest, NewTasksForVideosAndPrices) {
    const std::string two = R"({"id":1,"taskGroupId":11,"weight":1,"conditionParams":[{"datas":[200001,5]}]},
                               {"id":2,"taskGroupId":11,"weight":1,"conditionParams":[{"datas":[200001,5]}]})";
    const std::string tiers = R"("extraRefreshTimes":[1,-1],"extraCondition":[2,1],"extraParams":["2","1001_50"])";
    Small(two, "\"taskGroupCount\":1," + tiers, tiers);
    Start();
    const auto change = [&](const std::function<void()>& ask) {
        const int before = Ids().front();
        const int64_t uid = Tasks().front()->uid;
        ask();
        return Tasks().size() == 1 && Tasks().front()->uid != uid ? Ids().front() != before ? "another" : "new"
                                                                  : "none";
    };
    const auto single = [&](int tier) { return change([=] { Set().ExtraRefreshTask(Tasks().front()->uid, tier); }); };
    const auto video = [&] {
        return change([] {
            Set().ExtraRefreshAllAD();
            Set().ExtraRefreshAll(0);
        });
    };
    EXPECT_STREQ(single(0), "none") << "one of two videos";
    EXPECT_STREQ(single(0), "another");
    EXPECT_STREQ(single(0), "none") << "once a day";
    EXPECT_STREQ(single(1), "none") << "nothing to pay with";
    EXPECT_EQ(Items(Gold), 0);
    Give(Gold, 70);
    EXPECT_STREQ(single(1), "another");
    EXPECT_EQ(Items(Gold), 20);

    EXPECT_STREQ(video(), "none") << "a video counts once";
    EXPECT_STRNE(video(), "none");
    EXPECT_STREQ(video(), "none");
    EXPECT_STREQ(video(), "none") << "once a day";
    EXPECT_STREQ(change([] { Set().ExtraRefreshAll(1); }), "none");
    EXPECT_EQ(Items(Gold), 20);
    EXPECT_STREQ(change([] { Set().ExtraRefreshAll(7); }), "none") << "no such tier";
}

TEST_F(TasksTest, DamagedTablesAndRecordsCostNoTasks) {
    Start();
    Finish(Tasks().back());
    const auto ids = Ids();
    for (const char* table : {"PubTaskConfig", "PubTaskGroupConfig", "PubdailyLivenessConfig"}) {
        tables[table] = "";
        Restart();
        if (std::string_view(table) == "PubTaskConfig") {
            GoTo("20270114100000");  // the day's draw has to wait
            SetTime("20270113110000");
        }
        tables.clear();
        Restart();
        EXPECT_EQ(Ids(), ids) << table;
        EXPECT_TRUE(Tasks().front()->CanComplete()) << table;
    }
    Leave();
    const auto file = FileOf("CommonGameModuleTaskMgr");
    Files::Write(file, "no record");
    Start();
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".bad"));
    EXPECT_EQ(Tasks().size(), 5u);
}

TEST_F(TasksTest, ARecordFromTheCloudTakesThePlaceOfTheDevices) {
    Start();
    const std::string key = "CommonGameModuleTaskMgr";
    const TaskPtr task = Tasks().back();
    TaskData record;
    record.datas.emplace_back(Set().taskData);
    ASSERT_TRUE(FromJson(ToJson(record), record));
    record.datas[0]->ext->livenessValue = 60;
    GameFramework::DataManagerPool::ReceiveServerData(key, ToJson(record));
    EXPECT_EQ(Set().taskData->ext->livenessValue, 60);
    Finish(task);
    EXPECT_TRUE(Set().GetTask(task->uid)->CanComplete()) << "counted in the new record";
    Restart();
    EXPECT_EQ(Set().taskData->ext->livenessValue, 60);
    EXPECT_TRUE(Set().GetTask(task->uid)->CanComplete());
    GameFramework::DataManagerPool::ReceiveServerData(key, "no record");
    EXPECT_EQ(Set().taskData->ext->livenessValue, 60);
}

TEST_F(TasksTest, TooSmallAPoolAndTasksThatExpire) {
    Small(R"({"id":1,"taskGroupId":11,"weight":1,"Expire":10,"conditionParams":[{"datas":[200001,5]}]},
             {"id":2,"taskGroupId":11,"weight":1,"showType":[{"datas":[10015,50]}]})",
          "\"taskGroupCount\":2");
    LogCapture log;
    Start();
    EXPECT_TRUE(Tasks().empty());
    EXPECT_TRUE(log.Has("1任务集生效次数大于任务集配置内的任务数量"));
    tables["PubTaskGroupConfig"] =
        R"({"Datas":[{"Id":101,"activityId":1,"taskGroupId":11,"taskGroupRandom":10000,"taskGroupCount":1}]})";
    Restart();
    GoTo("20270114000001");
    EXPECT_THAT(Ids(), ElementsAre(1));
    GoTo("20270114001100");
    EXPECT_TRUE(Tasks().empty());
}

}  // namespace
}  // namespace CommonGameModule::Activity::Task
