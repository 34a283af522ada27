#include "common/activities/ActivityControl.h"
#include "common/statistics/GameStatistics.h"
#include "common/tasks/TaskActivity.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/seasons/ActControl.h"
#include "tests/play/parking/ScreensPlayer.h"

namespace Proj_Tavik {
namespace {

using CommonGameModule::Activity::Task::TaskActivity;
using Statistics = CommonGameModule::GameStatisticsExpansion;
using GameFramework::MsgDispatcher;

/// What comes to a player day by day: each present once, and none is lost when the app ends.
class ParkingPresents : public ScreensPlayer {
protected:
    void SetUp() override {
        ScreensPlayer::SetUp();
        ASSERT_TRUE(NextDay());
    }
    /// The game follows the server's time, which it asks for when it starts.
    bool NextDay() {
        SetClock(today += Day);
        return Kill();
    }
    int64_t today = Monday - Day;
};

TEST_F(ParkingPresents, EachDaysGoldOnceForSevenDaysAndThenAnew) {
    constexpr int gold[] = {30, 40, 50, 60, 80, 100, 200, 30};
    MsgDispatcher::SendMessage(Msg::Selectlevel, {17});
    int expected = 0;
    for (const int present : gold) {
        ASSERT_TRUE(WaitForWindow("SignInUI")) << expected;
        Wait(0.5f);
        const bool staysOverMidnight = present == 60;
        if (staysOverMidnight) SetClock(today += Day);
        if (present == 200) Shot("parking-signin-last");
        if (present == 100)
            PressBack();  // takes today's, too
        else
            ASSERT_TRUE(TapWhenReady(present == 200 ? "btn_day7" : "Today"));
        expected += present;
        EXPECT_EQ(Gold(), expected) << "at once";
        if (present == 50) {
            ASSERT_TRUE(Kill());
            EXPECT_EQ(Gold(), expected);
            EXPECT_FALSE(IsOpen("SignInUI")) << "today's is taken";
        }
        ASSERT_TRUE(WaitUntilClosed("SignInUI"));
        ASSERT_TRUE(WaitToPlay());
        EXPECT_EQ(Find("LeftBtn/Rows")->AnchoredPosition().x, 0) << "covered on their way in, the entries still arrive";
        Levels().ReplayLevel(true);
        Wait(2);
        EXPECT_EQ(IsOpen("SignInUI"), staysOverMidnight) << "once a day";
        if (!staysOverMidnight) SetClock(today += Day);
        ASSERT_TRUE(KillAndRestart() && TapWhenReady("Parking"));
    }
}

/// These windows have no other way out than what they give.
TEST_F(ParkingPresents, DamagedOnesLetThePlayerGoOn) {
    ASSERT_TRUE(GoToLevel(17));
    for (const int day : {7, -3}) {
        Levels().userDataManager->userData.SignInDay = day;
        Levels().userDataManager->OnSave();
        Wait(0.2f);
        ASSERT_TRUE(NextDay()) << day;
    }
    ConfigMgr::Instance().dicRewardPool.Clear();
    UIModuleHelp::Open("ChestUI");
    EXPECT_TRUE(TapIn("ChestUI", "Btn_Continue_Center") && WaitUntilClosed("ChestUI"));
}

TEST_F(ParkingPresents, TasksAreClaimedOnceAndTheirPointsOpenBoxes) {
    ASSERT_TRUE(GoToLevel(22));
    ASSERT_TRUE(TapWhenReady("btn_dailyTasknew"));
    ASSERT_TRUE(WaitForWindow("DailyTaskNewUI"));
    Wait(0.5f);
    MsgDispatcher::SendMessage(Msg::CompleteAllTask);
    Wait(0.6f);
    Shot("parking-tasks-done");
    const auto points = [](int set) { return TaskActivity::Set(set)->taskData->ext->livenessValue; };
    ASSERT_TRUE(TapWhenReady("Btn_Claim"));
    Wait(0.2f);
    EXPECT_EQ(points(1), 20);
    ASSERT_TRUE(Kill());
    EXPECT_EQ(points(1), 20);
    const int before = Gold();
    ASSERT_TRUE(TapWhenReady("btn_dailyTasknew"));
    ASSERT_TRUE(WaitForWindow("DailyTaskNewUI"));
    Wait(0.6f);
    while (TapIfSeen("Btn_Claim")) Wait(0.2f);
    EXPECT_EQ(points(1), 100);
    const SceneObject* box = Find("Box5/Img_BoxOff");
    ASSERT_TRUE(box);
    EXPECT_TRUE(WaitUntil([box] { return std::abs(box->LocalRotation().z) > 0.02f; }, 2)) << "it calls to be opened";
    ASSERT_TRUE(TapWhenReady("Box5"));
    ASSERT_TRUE(WaitForWindow("DailyTaskRewardNewUI"));
    Wait(0.5f);
    Shot("parking-task-box");
    ASSERT_TRUE(TapIn("DailyTaskRewardNewUI", "Btn_GetNew"));
    EXPECT_EQ(Gold(), before + 60);
    ASSERT_TRUE(WaitUntilClosed("DailyTaskRewardNewUI"));
    TapWhenReady("Box5");
    Wait(0.5f);
    EXPECT_FALSE(IsOpen("DailyTaskRewardNewUI")) << "it is empty";
    ASSERT_TRUE(Kill());
    EXPECT_EQ(Gold(), before + 60);

    // The week's progress stays over midnight, the day's tasks are new.
    const auto weekly = [] {
        int64_t sum = 0;
        for (const auto& task : TaskActivity::Set(2)->taskData->tasks) sum += task->Progress();
        return sum;
    };
    const int64_t progress = weekly();
    EXPECT_GT(progress, 0);
    ASSERT_TRUE(NextDay());
    EXPECT_EQ(points(1), 0);
    EXPECT_GE(weekly(), progress);
}

TEST_F(ParkingPresents, NoVideoIsOfferedThatBringsNoOtherTask) {
    ASSERT_TRUE(GoToLevel(22));
    const auto tasks = [] {
        std::set<int64_t> ids;
        for (const auto& task : TaskActivity::Set(1)->taskData->tasks) ids.insert(task->uid);
        return ids;
    };
    const auto counts = TaskActivity::Set(1)->taskData->tasks.front()->conditions.front();
    if (counts.arg.empty())
        Statistics::AddEventCount(counts.key, 1000);
    else
        Statistics::AddEventCount(counts.key, counts.arg.front(), 1000);
    ASSERT_TRUE(TapWhenReady("btn_dailyTasknew") && WaitForWindow("DailyTaskNewUI"));
    Wait(0.5f);
    const auto drawn = tasks();
    const auto claim = PointOf(*Find("Btn_Claim"));
    ASSERT_TRUE(claim);
    TapAt(*claim), Step(5), TapAt(*claim);
    Wait(3);
    EXPECT_EQ(tasks(), drawn) << "a second tap on what is claimed exchanges the next one";
    int exchanged = 0;
    while (Find("Btn_WatchToGetNew")) {
        const auto before = tasks();
        NextVideo("watched");
        ASSERT_TRUE(TapWhenReady("Btn_WatchToGetNew"));
        ASSERT_TRUE(WaitUntil([&] { return tasks() != before; }, 3)) << exchanged;
        Wait(1);
        ++exchanged;
    }
    EXPECT_GT(exchanged, 0);
}

/// The first rows are still on their way when the count asks for the list anew.
TEST_F(ParkingPresents, ACarThatLeavesWhileTheTasksOpenDoublesNone) {
    ASSERT_TRUE(GoToLevel(22));
    MsgDispatcher::AddEventListener(Msg::HideChallengeGuide, [] { Statistics::AddEventCount(Stat::CarOut, 1); });
    ASSERT_TRUE(TapWhenReady("btn_dailyTasknew") && WaitForWindow("DailyTaskNewUI"));
    Wait(1);
    EXPECT_EQ(Find("TaskList/Content")->Children().size(), TaskActivity::Set(1)->taskData->tasks.size());
}

TEST_F(ParkingPresents, TheRoadTripPaysEachTownOnce) {
    ASSERT_TRUE(GoToLevel(27));
    ASSERT_TRUE(TapWhenReady("btn_RoadTrip"));
    ASSERT_TRUE(TapIn("RoadTripUI", "btnStart"));
    EXPECT_TRUE(ActControl::I().GetRoadTripIsStart());
    Wait(0.3f);
    Shot("parking-trip-begins");
    const SceneObject* on = Find("btnChallenge");
    const auto point = on ? PointOf(*on) : std::nullopt;
    ASSERT_TRUE(point && TapWhenReady("btnChallenge"));
    Step(5), TapAt(*point);
    ASSERT_TRUE(WaitUntilClosed("RoadTripUI"));
    Wait(2);
    EXPECT_FALSE(Game().IsUsingItem) << "a second tap plays the video below";
    ASSERT_TRUE(WaitToPlay());
    EXPECT_FALSE(Find("roadTripRp")) << "it has begun; nothing waits there now";
    ASSERT_TRUE(Kill());
    ASSERT_TRUE(PlayLevel());
    EXPECT_TRUE(WaitUntil([] { return ActControl::I().GetRoadTripScore() == 10; }, 5))
        << "with the win, not with its screen";
    ASSERT_TRUE(GoOn() && WaitToPlay());

    ActControl::I().AddRoadTripScore(65);  // two towns, 30 and 40, and 5 beyond
    const int before = Gold();
    ASSERT_TRUE(TapWhenReady("btn_RoadTrip"));
    ASSERT_TRUE(WaitForWindow("RoadTripUI"));
    Wait(1.2f);
    Shot("parking-trip-drives");
    EXPECT_EQ(Gold(), before + 40) << "the first town's, while the car is on its way";
    ASSERT_TRUE(Kill());
    EXPECT_EQ(ActControl::I().GetRoadTripID(), 2);
    EXPECT_EQ(Gold(), before + 40);
    ASSERT_TRUE(TapWhenReady("btn_RoadTrip"));
    ASSERT_TRUE(WaitUntil([&] { return ActControl::I().GetRoadTripID() == 3; }));
    Wait(4.5f);
    Shot("parking-trip-arrived");
    EXPECT_EQ(Gold(), before + 100);
    EXPECT_EQ(ActControl::I().GetRoadTripScore(), 5);
    EXPECT_EQ(TextOf("txt_progress"), "5/50");
    ASSERT_TRUE(TapWhenReady("btnChallenge") && WaitToPlay());

    ActControl::I().AddRoadTripScore(100);
    for (ActTimeInfo& info : ActControl::I().actTimeInfos)
        if (info.actID == ActControl::RoadTrip) info.ParseStartTime = info.ParseDeadTime = info.ParseNoticeTime = true;
    ASSERT_TRUE(WaitUntil([] { return !ActControl::I().GetRoadTripIsStart(); }, 5)) << "it is over";
    EXPECT_EQ(Gold(), before + 200) << "he was there in time";
}

TEST_F(ParkingPresents, ThreeKeysOpenThreeChestsAndNoneIsLost) {
    ASSERT_TRUE(GoToLevel(30));
    auto& keys = CollectKeyControl::I();
    for (int i = 0; i < 3; ++i) keys.LightingKey(), keys.CollectKey();
    ASSERT_TRUE(PlayLevel());
    ASSERT_TRUE(WaitForWindow("ChestUI"));
    Wait(0.6f);
    const int before = Gold();
    ASSERT_TRUE(TapWhenReady("Box"));
    const int first = Gold() - before;
    EXPECT_GE(first, 30);
    EXPECT_EQ(keys.GetKeyList().size(), 2u);
    // Ended now: what was in the chest is his, and so are the other keys.
    ASSERT_TRUE(Kill());
    EXPECT_EQ(Gold(), before + first);
    EXPECT_EQ(CollectKeyControl::I().GetKeyList().size(), 2u);
    EXPECT_EQ(Levels().GetlevelID(), 31);

    CollectKeyControl::I().LightingKey(), CollectKeyControl::I().CollectKey();
    UIModuleHelp::Open("ChestUI");
    ASSERT_TRUE(WaitForWindow("ChestUI"));
    Wait(0.6f);
    for (int opened = 0; opened < 3; ++opened) {
        ASSERT_TRUE(TapWhenReady("Box"));
        Wait(0.9f);
    }
    EXPECT_TRUE(Levels().skinDataManager->Has(1008)) << "the best prize lies in the third chest at the latest";
    EXPECT_EQ(Levels().userDataManager->userData.carSkin, 1008);
    Wait(1);
    Shot("parking-chest-three");
    const int gold = Gold();
    ASSERT_TRUE(TapWhenReady("Box"));
    Wait(0.3f);
    EXPECT_EQ(Gold(), gold) << "no key, no chest";
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("Btn_WatchVideo"));
    ASSERT_TRUE(WaitUntil([&] { return CollectKeyControl::I().GetKeyList().size() == 3; }));
    for (int opened = 0; opened < 3; ++opened) {
        ASSERT_TRUE(TapWhenReady("Box"));
        Wait(0.9f);
    }
    Wait(1.5f);
    EXPECT_GE(Gold(), gold + 3 * 70);
    ASSERT_TRUE(TapWhenReady("Btn_Continue"));
    EXPECT_TRUE(WaitUntilClosed("ChestUI"));
}

TEST_F(ParkingPresents, TheCircusGivesThreePresentsAndTwoLooks) {
    ASSERT_TRUE(GoToLevel(68));
    Wait(1);
    Shot("parking-circus-entry");
    ASSERT_TRUE(TapWhenReady("btnCircusAct"));
    ASSERT_TRUE(WaitForWindow("CActivityUI"));
    Wait(0.6f);
    Shot("parking-circus");
    int expected = Gold() + 100;
    ASSERT_TRUE(TapWhenReady("btnAccept"));
    EXPECT_EQ(Gold(), expected);
    ASSERT_TRUE(Kill());
    EXPECT_EQ(Gold(), expected);
    EXPECT_TRUE(ActControl::I().GetLoginState(ActControl::Circus));
    ASSERT_TRUE(TapWhenReady("btnCircusAct"));
    ASSERT_TRUE(WaitForWindow("CActivityUI"));
    Wait(0.6f);
    EXPECT_FALSE(Find("btnAccept"));
    ASSERT_TRUE(NextDay());
    expected = Gold();  // with the day's gold
    ASSERT_TRUE(TapWhenReady("btnCircusAct"));
    ASSERT_TRUE(WaitForWindow("CActivityUI"));
    Wait(0.6f);
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("btnADDoubleAccept"));
    ASSERT_TRUE(WaitUntil([&] { return Gold() == expected + 300; }, 5));

    ASSERT_TRUE(TapWhenReady("btnChallenge"));
    ASSERT_TRUE(WaitUntilClosed("CActivityUI"));
    ASSERT_TRUE(WaitToPlay());
    EXPECT_EQ(Levels().GetCurrentGameMode(), Tavik_MineGameModel::VChallengeLevelModel);
    ASSERT_TRUE(PlayLevel());
    ASSERT_TRUE(WaitUntil([&] { return Levels().skinDataManager->Has(1014); }, 5));
    ASSERT_TRUE(WaitForWindow("VActivityEndUI"));
    Wait(0.6f);
    Shot("parking-circus-won");
    ASSERT_TRUE(TapIn("VActivityEndUI", "btnAccept"));
    EXPECT_EQ(Levels().userDataManager->userData.carSkin, 1014);
    ASSERT_TRUE(WaitToPlay());
    EXPECT_EQ(Levels().GetCurrentGameMode(), Tavik_MineGameModel::LevelModel);
    EXPECT_TRUE(ActControl::I().GetChallengeState(ActControl::Circus, 33));

    EXPECT_FALSE(Find("CircusDot"));
    SetClock(today += Day);  // the phone lay there over night
    Wait(2);
    EXPECT_TRUE(Find("CircusDot"));
}

}  // namespace
}  // namespace Proj_Tavik
