#include "common/items/ItemMsg.h"
#include "common/statistics/GameStatisticsManager.h"
#include "common/statistics/StatistUtils.h"
#include "tests/common/modules/SharedGame.h"

namespace CommonGameModule {
namespace {

using testing::ElementsAre;

struct StatisticsTest : SharedGame {
    std::vector<std::string> heard;
    /// Notes what is told of a statistic: "5", or "5 of 7" for a sub-item.
    void Hear(int id) {
        CommonMsgDispatcher::AddEventListener(
            Stat::MessageKey(id), {&owner, [this](const Args& args) {
                                       heard.push_back(args.Count() == 3   ? args[0].Text() + " of " + args[1].Text()
                                                       : args.Count() == 2 ? args[0].Text()
                                                                           : "key");
                                   }});
    }
    Object owner;
};

TEST_F(StatisticsTest, CountsInTotalAndBySubItem) {
    Start();
    constexpr int id = 200001;
    Hear(id);
    Stat::AddEventCount(id, 7, 5);
    EXPECT_EQ(Stat::GameValue(id, {7}), 5);
    EXPECT_EQ(Stat::GameValue(id, {"7"}), 5);
    EXPECT_EQ(Stat::GameValue(id, {8}), 0);
    EXPECT_EQ(Stat::GameValue(id), 0) << "the total is a count of its own";
    LogCapture log;
    EXPECT_EQ(Stat::GameValue(id, {7, 1}), 0);
    EXPECT_TRUE(log.Has("未注册GameValue函数，无法传入参数"));

    Stat::AddEventCount(id, 3);
    Stat::SetEventCount(id, 10);
    Stat::SetEventCount(id, 7, 2);
    Stat::SetEventCount(id, 0);
    EXPECT_EQ(Stat::EventCount(id, 7), 0) << "0 takes the sub-items along";
    EXPECT_THAT(heard, ElementsAre("5 of 7", "3", "7", "-3 of 7", "-10"));
}

TEST_F(StatisticsTest, WhatGamesDoIsCounted) {
    Start();
    using GameFramework::GlobalEventType;
    using GameFramework::MsgDispatcher;
    MsgDispatcher::SendMessage(GlobalEventType::AdsPlayCallBack, {true});
    MsgDispatcher::SendMessage(GlobalEventType::AdsPlayCallBack, {false});
    MsgDispatcher::SendMessage(GlobalEventType::ShowInterst);
    Give(1000, 30);
    GlobalItemManager::Instance().ExpendReward({{1000, 3}});
    MsgDispatcher::SendMessage(ItemMsg::SetStatistic, {200002, int64_t{5'000'000'000}});
    const struct {
        int id;
        Args args;
        int64_t value;
    } cases[] = {{StatisticId::RewardedAds, {}, 1},    {StatisticId::RewardedAdsToday, {}, 1},
                 {StatisticId::Interstitials, {}, 1},  {StatisticId::ItemsGained, {1000}, 30},
                 {StatisticId::ItemsSpent, {1000}, 3}, {StatisticId::ItemCount, {1000}, 27},
                 {StatisticId::Launches, {}, 1},       {200002, {}, 5'000'000'000},
                 {StatisticId::Hour, {}, 10},          {StatisticId::WeekDay, {}, 3},
                 {StatisticId::MonthDay, {}, 13},      {StatisticId::Never, {}, 0}};
    for (const auto& each : cases) EXPECT_EQ(Stat::GameValue(each.id, each.args), each.value) << each.id;
}

TEST_F(StatisticsTest, DaysPassAndRecordsStay) {
    Start();
    Hear(StatisticId::Hour);
    Hear(StatisticId::WeekDay);
    Seconds(2);
    Stat::AddEventCount(StatisticId::LevelsToday, 4);
    Stat::AddEventCount(200001, 6);
    EXPECT_EQ(Stat::GameValue(StatisticId::DaysPlayed), 1);
    GoTo("20270113110000");
    EXPECT_THAT(heard, ElementsAre("key"));
    EXPECT_EQ(Stat::GameValue(StatisticId::LevelsToday), 4);
    GoTo("20270116090000");
    EXPECT_THAT(heard, ElementsAre("key", "key", "key"));
    EXPECT_EQ(Stat::GameValue(StatisticId::LevelsToday), 0);
    EXPECT_EQ(Stat::GameValue(StatisticId::DaysPlayed), 2) << "days without the game don't count";
    EXPECT_EQ(Stat::GameValue(StatisticId::DaysSinceFirstStart), 2);
    Restart();
    Seconds(2);
    EXPECT_EQ(Stat::GameValue(StatisticId::DaysPlayed), 2);
    EXPECT_EQ(Stat::GameValue(StatisticId::Launches), 2);
    EXPECT_EQ(Stat::GameValue(200001), 6);

    GoTo("20270110090000");  // the clock is set back
    EXPECT_GE(Stat::GameValue(StatisticId::DaysSinceFirstStart), 0);
    EXPECT_EQ(Stat::GameValue(200001), 6);
}

TEST_F(StatisticsTest, UnreadableRecordsAreKeptAside) {
    const std::string key = "CommonGameModuleGameStatisticsManager";
    Start();
    Stat::AddEventCount(200001, 6);
    Give(1000, 40);
    Leave();
    const auto file = FileOf(key);
    ASSERT_FALSE(file.empty());
    Files::Write(file, "no record");
    Start();
    EXPECT_EQ(Stat::GameValue(StatisticId::ItemCount, {1000}), 40) << "the items know it";
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".bad"));
    Stat::AddEventCount(200001, 2);
    EXPECT_GT(Stat::GameValue(200001), 0);
}

TEST(StatistUtilsTest, TextsAreReadPackedOrPlain) {
    const std::string text = R"({"StatisticsEvent":7,"count":3})";
    const std::string packed = StatistUtils::GZipCompressString(text);
    EXPECT_EQ(StatistUtils::GZipDecompressString(packed), text);
    EXPECT_EQ(StatistUtils::GZipCompressString(""), "");
    LogCapture log;
    EXPECT_EQ(StatistUtils::GZipDecompressString(text), text);
    EXPECT_EQ(log.Count("解压缩出错: "), 1);
    for (const std::string& each : {packed, text}) {
        GameStatisticsData read;
        EXPECT_TRUE(StatistUtils::ReadRecord(each, read));
        EXPECT_EQ(read.count, 3);
    }
    GameStatisticsData untouched{1, 2, {}};
    for (const std::string& each : {packed.substr(0, packed.size() - 8), std::string("{\"count\":"), std::string("x")})
        EXPECT_FALSE(StatistUtils::ReadRecord(each, untouched)) << each;
    EXPECT_EQ(untouched.count, 2);
}

TEST(CommonMsgDispatcherTest, ABusOfItsOwn) {
    int calls = 0;
    const CommonMsgDispatcher::EventHandler listener(
        [&](const Args& args) { calls += static_cast<int>(args.Count()); });
    CommonMsgDispatcher::AddEventListener("5", listener);
    CommonMsgDispatcher::AddEventListener("5", listener);
    GameFramework::MsgDispatcher::SendMessage("5", {1});
    EXPECT_EQ(calls, 0);
    CommonMsgDispatcher::SendMessageGetKey("5", {1});
    EXPECT_EQ(calls, 4);
    CommonMsgDispatcher::RemoveEventListener("5", listener);
    CommonMsgDispatcher::SendMessage("5", {1});
    EXPECT_EQ(calls, 5);
    CommonMsgDispatcher::Reset();
    CommonMsgDispatcher::SendMessage("5", {1});
    EXPECT_EQ(calls, 5);
}

}  // namespace
}  // namespace CommonGameModule
