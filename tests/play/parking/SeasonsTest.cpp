#include "common/activities/ActivityConfigMgr.h"
#include "framework/data/DataManagerPool.h"
#include "games/parking/days/GameTaskC.h"
#include "games/parking/draw/LuckyDrawControl.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/ranks/RankControl.h"
#include "games/parking/seasons/ActControl.h"
#include "sdk/host/HostPhone.h"
#include "tests/play/parking/ScreensPlayer.h"

#include <gmock/gmock.h>

namespace Proj_Tavik {
namespace {

using Activity::ActDataManager;
using CommonGameModule::ActivityConfigMgr;

/// Seasonal activities with tables, records and clocks as no honest player has them.
class ParkingSeasons : public ScreensPlayer {
protected:
    static ActControl& Act() { return ActControl::I(); }
    /// As at the next start of the app.
    static void ReadAgain() {
        GameFramework::DataManagerPool::GetModel<ActDataManager>()->InitActivityData(Act().activityDic);
    }
};

TEST_F(ParkingSeasons, AnActivityThatThereIsntAnswersNo) {
    for (const int id : {-1, 0, 7, 2001001}) {
        Act().SetLoginState(id);
        Act().SetVChallengeState(id, 33);
        EXPECT_FALSE(Act().GetLoginState(id) || Act().GetLoginState(id, -3) || Act().GetChallengeState(id, 33)) << id;
        EXPECT_EQ(Act().AddCollectItem(id, 1000), 0) << id;
        EXPECT_EQ(Act().GetLoginInAddUpDays(id), 0) << id;
        EXPECT_FALSE(Act().CheckPopWarmUI(id)) << id;
    }
    EXPECT_FALSE(Act().GetLoginState(ActControl::Circus, 99));
    EXPECT_FALSE(Act().GetRoadCollectActConfig(0) || Act().GetRoadCollectActConfig(11));
}

TEST_F(ParkingSeasons, ANewSeasonBeginsAnewAndOthersGoOn) {
    Act().StartRoadTrip();
    Act().SetVChallengeState(ActControl::Circus, 33);
    ReadAgain();
    EXPECT_TRUE(Act().GetChallengeState(ActControl::Circus, 33));

    ActivityConfigMgr::I().activityDic.Find(ActControl::Circus)->uniqueId = "another";
    ReadAgain();
    EXPECT_FALSE(Act().GetChallengeState(ActControl::Circus, 33));
    EXPECT_TRUE(Act().GetRoadTripIsStart());
}

TEST_F(ParkingSeasons, ATripOffTheMapComesBackToIt) {
    Act().StartRoadTrip();
    const auto records = GameFramework::DataManagerPool::GetModel<ActDataManager>();
    for (const auto& [saved, road] : {std::pair(-3, 1), {0, 1}, {5, 5}, {2'000'000'000, 10}}) {
        for (const auto& record : records->bLLActivityTaskDataBases()) record->Data_RoadCollect.CurRoadID = saved;
        ReadAgain();
        EXPECT_EQ(Act().GetRoadTripID(), road);
        Act().AddRoadTripScore(INT32_MAX);
        Act().AddRoadTripScore(INT32_MAX);
        EXPECT_GE(Act().GetRoadTripScore(), 0);
    }
}

/// As after its registering, which no version of the app has done yet.
TEST_F(ParkingSeasons, WhatIsFoundInWinterOpensOneStepAfterTheOther) {
    BLLActivityConfig& row = *ConfigMgr::Instance().dicBLLActivity.Find(ActControl::Christmas);
    row.isActive = 1;
    auto* winter = New<Activity::CircusActivity>();
    winter->InitTaskList(row);
    Act().activityDic.Put(row.id, winter);
    ReadAgain();
    const auto& task = winter->Task(Activity::TaskType::Collect);
    const auto find = [&](int count) {
        Act().AddCollectItem(row.id, count);
        ReadAgain();
        return std::pair(task.TaskData->Data_Collect.CurLevelID, task.TaskData->Data_Collect.ChristmasItemNum);
    };
    EXPECT_EQ(find(19), std::pair(1, 19));
    EXPECT_EQ(task.GetCollectState(1, 0, 1), GetRewardStatus::Lock);
    EXPECT_EQ(find(40), std::pair(3, 9)) << "20 and 30 are taken for two steps";
    EXPECT_EQ(task.GetCollectState(2, 1, 1), GetRewardStatus::UnlockAndNotGet);
    EXPECT_EQ(task.GetCollectState(3, 0, 1), GetRewardStatus::Lock);
    EXPECT_EQ(find(1000), std::pair(5, 60)) << "nothing comes after the last one";
    DestroyNow(winter);
}

TEST_F(ParkingSeasons, AClockSetBackGivesNoDayTwice) {
    const auto comeAt = [this](int64_t time) {
        SetClock(time);
        EXPECT_TRUE(Kill());
        return Act().GetLoginInAddUpDays(ActControl::Circus);
    };
    ASSERT_TRUE(GoToLevel(68));
    const int days = comeAt(Monday);
    EXPECT_EQ(comeAt(Monday - 5 * Day), days);
    EXPECT_EQ(comeAt(Monday - 5 * Day + 3'600'000), days);
    EXPECT_EQ(comeAt(Monday - 4 * Day), days + 1) << "a day on the clock that is right now";
}

/// Presents, the race and the ranking begin again on the day after a clock that was a year ahead, and not before.
TEST_F(ParkingSeasons, AClockThatWasFarAheadKeepsNobodyWaiting) {
    SetClock(Monday);
    ASSERT_TRUE(GoToLevel(98));
    RaceControl& race = RaceControl::I();
    LuckyDrawControl& wheel = LuckyDrawControl::I();
    const auto winsToday = [] { return RankControl::I().GetAIRankData().back().dailyAIPassNum; };
    const auto takeAll = [&] {
        EXPECT_GE(wheel.Draw(true), 0);
        Levels().userDataManager->SignIn(GameTaskC::DateText(GameTaskC::I().GetDateTime()));
        RankControl::I().AddDailyPassNum(3);
    };
    const auto comeOn = [&](int64_t time) {
        SetClock(time);
        Wait(2);
    };
    comeOn(Monday + 365 * Day);
    takeAll();
    race.CountTodayLevel();
    ASSERT_TRUE(race.CheckPopRaceUI());

    comeOn(Monday + Day);
    EXPECT_FALSE(wheel.isCanFreeDraw() || GameTaskC::I().CheckSignIn()) << "not twice";
    EXPECT_FALSE(race.HasPopRaceUIToday());
    EXPECT_EQ(winsToday(), 0);
    comeOn(Monday + 2 * Day);
    EXPECT_TRUE(GameTaskC::I().CheckSignIn());
    takeAll();
    EXPECT_EQ(winsToday(), 3);
}

TEST_F(ParkingSeasons, TheCircusIsAnnouncedOnce) {
    SetClock(1'735'660'200'000);  // ten minutes before it opens
    ASSERT_TRUE(Kill());
    ASSERT_TRUE(GoToLevel(70));  // with the day's present
    GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {71});
    ASSERT_TRUE(WaitForWindow("CActivityWarmUpUI"));
    Wait(1);
    Shot("parking-circus-soon");
    const std::string left = TextOf("timeCountText");
    Wait(1.1f);
    EXPECT_NE(TextOf("timeCountText"), left) << "though the level's time stands still";
    ASSERT_TRUE(TapWhenReady("btnGood"));
    ASSERT_TRUE(WaitToPlay());
    Wait(1.1f);
    EXPECT_THAT(TextOf("NoticeText"), testing::HasSubstr("h09m")) << "until it opens";
    EXPECT_FALSE(Find("TimeCountText")) << "it would lie over the other";
    Shot("parking-circus-announced");
    ASSERT_TRUE(GoToLevel(72));
    EXPECT_FALSE(IsOpen("CActivityWarmUpUI"));
}

/// Between two levels it would stand alone on the curtain.
TEST_F(ParkingSeasons, TheCircusComesWithTheOtherEntries) {
    ASSERT_TRUE(GoToLevel(70) && Find("btnCircusAct") && PlayLevel());
    int alone = 0;
    onFrame = [&] { alone += Find("btnCircusAct") && !IsOpen("tavik_GamePlayNewUI"); };
    EXPECT_TRUE(GoOn() && WaitToPlay() && Find("btnCircusAct"));
    onFrame = nullptr;
    EXPECT_EQ(alone, 0);
}

/// Before they begin, tasks have nothing to show, and the road trip tells when it comes.
TEST(ParkingAnnounced, NoEntryIsADeadButton) {
    Player player;
    ASSERT_TRUE(player.Started());
    constexpr const char* row =
        R"({"id":{0},"uniqueId":"1","open":1,"areaID":1,"noticeDes":{"key":"Activity_NoticeTime"},)"
        R"("noticeType":[10000],"noticeParams":["20301201000000"],"launchType":[10000],"launchParams":["20310107000000"],)"
        R"("overType":[10000],"overParams":["20400101000000"],"parentActivityID":[{1}]})";
    std::string rows;
    for (const auto& [id, parent] : {std::pair("1300001", ""), {"1", "1300001"}, {"2", "1300001"}, {"2001019", ""}})
        rows += (rows.empty() ? "" : ",") + Replace(Replace(row, "{0}", id), "{1}", parent);
    for (const bool begun : {false, true}) {
        player.SetClock(Monday + (begun ? Day : 0));
        ASSERT_TRUE(player.KillAndRestart());
        ZephSDK::HostPhone::I().settings.online["common_ActivityConfig"] = "{\"Datas\":[" + rows + "]}";
        ASSERT_TRUE(player.OpenGame() && player.Board(30));
        player.Wait(1.1f);
        EXPECT_EQ(player.Find("btn_dailyTasknew") != nullptr, begun);
        EXPECT_EQ(player.Find("roadTripRp") != nullptr, begun);
        EXPECT_TRUE(player.Find("btn_RoadTrip"));
        EXPECT_NE(player.TextOf("RoadTripTimeCountText"), " ");
        player.Shot(begun ? "parking-trip-begun" : "parking-trip-announced");
    }
    ASSERT_TRUE(player.TapWhenReady("btn_RoadTrip"));
    EXPECT_TRUE(player.WaitFor("RoadTripUI", 3));
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
