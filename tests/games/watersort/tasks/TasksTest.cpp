// The rules of tasks and titles, with tables and records of any kind.
#include "games/watersort/tasks/TaskControl.h"
#include "games/watersort/tasks/TitleControl.h"
#include "tests/games/watersort/data/GameTables.h"

namespace DrombPuzzle {
namespace {

using TaskType = TaskConst::TaskType;
using TaskState = TaskConst::TaskState;

constexpr const char* types = R"({"Datas":[{"TaskTypeId":101,"TaskRankIndex":3},{"TaskTypeId":103,"TaskRankIndex":1},
    {"TaskTypeId":105,"TaskRankIndex":2},{"TaskTypeId":102,"TaskRankIndex":4}]})";

std::string Row(int id, int target, int points = 10, int prize = 5) {
    return Format(R"({"TaskID":{0},"TaskTarget":{1},"TaskPointV":{2},"taskRewardTypes":[0],"taskRewadNums":[{3}]})", id,
                  target, points, prize);
}
std::string Rows(std::initializer_list<std::string> rows) {
    return R"({"Datas":[)" + Join(std::vector(rows), ",") + "]}";
}

std::vector<int> Shown() {
    std::vector<int> ids;
    for (const TaskConfig* task : TaskControl::I().ShowItemList()) ids.push_back(task->TaskID);
    return ids;
}
std::vector<int> Boxes() {
    std::vector<int> ids;
    for (const TaskConfig* box : TaskControl::I().ShowBoxes()) ids.push_back(box->TaskID);
    return ids;
}
const TaskConfig& Task(int id) { return *ConfigMgr::Instance().dicTask.Find(id); }

/// Nothing counted yet.
struct NewPlayer : GameTables {
    explicit NewPlayer(const std::map<std::string, std::string>& replaced = {}) : GameTables(replaced) { Forget(); }
    ~NewPlayer() { Forget(); }
    static void Forget() {
        TaskControl::Drop();
        TitleControl::Drop();
    }
};

TEST(Tasks, WaitingOnesComeFirstAndFinishedOnesLast) {
    NewPlayer tables(
        {{"TaskTypeConfig", types},
         {"TaskConfig", Rows({Row(103001, 1), Row(103002, 3), Row(105001, 2), Row(101001, 9), Row(102001, 50)})}});
    TaskControl& tasks = TaskControl::I();
    EXPECT_EQ(Shown(), (std::vector{103001, 105001, 101001, 102001}));
    tasks.SetComSpecialLvNum(2);
    EXPECT_EQ(Shown(), (std::vector{105001, 103001, 101001, 102001}));
    EXPECT_TRUE(tasks.GetReward(Task(105001), {}));
    EXPECT_FALSE(tasks.GetReward(Task(105001), {}));
    EXPECT_FALSE(tasks.GetReward(Task(101001), {})) << "not reached";
    EXPECT_EQ(Shown(), (std::vector{103001, 101001, 102001, 105001})) << "the chain is finished";
    tasks.SetVideoPlayTimes(5);
    EXPECT_EQ(tasks.StateOf(Task(103002)), TaskState::WaitGet);
    EXPECT_TRUE(tasks.GetReward(Task(103001), {}));
    EXPECT_EQ(Shown().front(), 103002) << "reached meanwhile";
    EXPECT_EQ(tasks.ArchPointV(), 20);
}

TEST(Tasks, OfARankingAskForASmallPlace) {
    NewPlayer tables({{"TaskTypeConfig", types}, {"TaskConfig", Rows({Row(102001, 50)})}});
    TaskControl& tasks = TaskControl::I();
    tasks.SetMaxTopRank(0);
    EXPECT_EQ(tasks.TaskProV(Task(102001)), 0) << "no place yet";
    tasks.SetMaxTopRank(100);
    EXPECT_EQ(tasks.TaskProV(Task(102001)), 0.5f);
    tasks.SetMaxTopRank(50);
    EXPECT_EQ(tasks.StateOf(Task(102001)), TaskState::WaitGet);
}

/// The chests move on once the first is open and the points have passed the last one; few or no chests do no harm.
TEST(Tasks, PointsLeadAlongChests) {
    const std::vector<std::string> all{Row(100001, 60, 0),  Row(100002, 120, 0), Row(100003, 180, 0),
                                       Row(100004, 240, 0), Row(100005, 300, 0), Row(100006, 360, 0)};
    for (size_t count : {0, 1, 3, 4, 6}) {
        NewPlayer tables({{"TaskTypeConfig", types},
                          {"TaskConfig", Rows({Row(103001, 1, 250),
                                               count ? Join(std::vector(all.begin(), all.begin() + long(count)), ",")
                                                     : Row(105001, 1)})}});
        TaskControl& tasks = TaskControl::I();
        EXPECT_EQ(Boxes().size(), std::min<size_t>(count, 4));
        EXPECT_EQ(tasks.ArchPointVPro(), 0);
        tasks.SetVideoPlayTimes(1);
        ASSERT_TRUE(tasks.GetReward(Task(103001), {}));
        EXPECT_EQ(Boxes().size(), std::min<size_t>(count, 4));
        EXPECT_EQ(tasks.ArchPointVPro(), count ? 1 : 0);
        if (count == 0) continue;
        EXPECT_TRUE(tasks.GetReward(Task(100001), {}));
        EXPECT_EQ(Boxes().front(), count == 6 ? 100002 : 100001);
        if (count == 6) EXPECT_FLOAT_EQ(tasks.ArchPointVPro(), (250 - 60) / 240.f);
    }
}

TEST(Titles, AreSortedByWhatComesNext) {
    NewPlayer tables(
        {{"PlayerTitleConfig",
          R"({"Datas":[{"titleID":102001,"titleTarget":1},{"titleID":102002,"titleTarget":3},{"titleID":102003,"titleTarget":9},
                                     {"titleID":105001,"titleTarget":4},{"titleID":105002,"titleTarget":8},{"titleID":199001,"titleTarget":8}]})"}});
    TitleControl& titles = TitleControl::I();
    ProcessControl::I().curProcessData.isOpenPlayerInfo = true;
    for (int level : {7, 7, 8}) titles.AddComLevelNoItem(level);
    EXPECT_EQ(titles.CurValue(TitleType::ComLevelNoItem), 2);
    std::vector<int> ids;
    for (const PlayerTitleConfig* title : titles.TitleList()) ids.push_back(title->titleID);
    EXPECT_EQ(ids, (std::vector{102001, 102002, 105001, 199001, 102003, 105002}));
    EXPECT_EQ(titles.needShowRedPointIDs, std::vector{102001});
    titles.AddNoNeedShowRedPoint(102001);
    titles.CheckAll();
    EXPECT_TRUE(titles.needShowRedPointIDs.empty()) << "was looked at";
    EXPECT_NE(titles.GetDataStr(102001), "");
    EXPECT_EQ(titles.GetDataStr(102002), "");
}

}  // namespace
}  // namespace DrombPuzzle
