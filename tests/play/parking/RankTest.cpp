#include "games/parking/ranks/RankControl.h"
#include "shell/widgets/DynamicList.h"
#include "tests/play/parking/ScreensPlayer.h"

namespace Proj_Tavik {
namespace {

constexpr int64_t Noon = 1'800'000'000'000;

class ParkingRanks : public ScreensPlayer {
protected:
    static const std::vector<AIRankData>& Rows() { return RankControl::I().GetAIRankData(); }
    static int Sum(int AIRankData::*count) {
        int sum = 0;
        for (const AIRankData& row : Rows()) sum += row.isPlayer ? 0 : row.*count;
        return sum;
    }
};

TEST_F(ParkingRanks, ALevelBringsThePlayerUpAndADayBeginsAnew) {
    SetClock(Noon);
    Wait(2);
    ASSERT_TRUE(GoToLevel(54));
    ASSERT_EQ(Rows().size(), 101u);
    EXPECT_TRUE(Rows().back().isPlayer);
    std::set<std::string> names;
    for (const AIRankData& row : Rows()) names.insert(row.AIName);
    EXPECT_EQ(names.size(), 101u) << "nobody is there twice";
    RankControl::I().SetDailyPassNum(0);
    ASSERT_TRUE(TapWhenReady("btn_rank") && WaitForWindow("RankUI"));
    Wait(1);
    Shot("parking-rank-last");
    EXPECT_TRUE(Find("FixedColumn"));
    const auto place = ParseInt(TextOf("OwnRank"));
    auto* list = Find("DailyDynamicList")->Get<DynamicList>();
    list->Centered2Bottom();
    ASSERT_TRUE(TapWhenReady("btn_DailyPage"));  // which is shown: the list stays where it is
    Wait(0.5f);
    const auto* last = list->GetItem(RankControl::showRankNum - 1);
    ASSERT_TRUE(last);
    EXPECT_GE(last->gameObject->Corners()[0].y, Find("FixedColumn")->Corners()[1].y) << "nobody lies under the own row";
    ASSERT_TRUE(TapWhenReady("btn_Close") && WaitUntilClosed("RankUI") && WaitToPlay());
    ASSERT_TRUE(PlayLevel() && WaitUntil([] { return Levels().mlevelDatamanager->data.won; }, 5));
    EXPECT_EQ(Rows().back().dailyAIPassNum, 1) << "with the win, wherever its result leads";
    ASSERT_TRUE(GoOn());
    EXPECT_EQ(Rows().back().dailyAIPassNum, 1);
    RankControl::I().AddDailyPassNum(500);  // to the top, whatever the others drew
    ASSERT_TRUE(WaitToPlay() && TapWhenReady("btn_rank") && WaitForWindow("RankUI"));
    Wait(1);
    Shot("parking-rank-high");
    EXPECT_LT(ParseInt(TextOf("OwnRank")), place);
    EXPECT_FALSE(Find("FixedColumn")) << "the row is seen in the list";
    ASSERT_TRUE(TapWhenReady("btn_ChallengePage"));
    Wait(0.5f);
    EXPECT_EQ(TextOf("OwnPassNum"), "0");
    ASSERT_TRUE(TapWhenReady("btn_Close") && WaitUntilClosed("RankUI"));

    // The others play on, but never beyond what there is.
    auto& setting = ConfigMgr::Instance().settingConfig;
    setting.DailyRandomNum = {1, 1}, setting.challengeRandomNum = {500, 500};
    const int before = Sum(&AIRankData::dailyAIPassNum);
    frameSeconds = 1;
    Wait(301);
    EXPECT_EQ(Sum(&AIRankData::dailyAIPassNum), before + 100);
    Wait(1500);
    EXPECT_EQ(Sum(&AIRankData::challengeAIPassNum), 100 * 2 * int(ConfigMgr::Instance().dicChallengeLevel.Count()));
    frameSeconds = 1.f / 60;
    ASSERT_TRUE(Kill());
    EXPECT_EQ(Rows().back().dailyAIPassNum, 501);
    SetClock(Noon + Day);
    Wait(2);
    EXPECT_EQ(Rows().back().dailyAIPassNum, 0);
    EXPECT_LE(Sum(&AIRankData::dailyAIPassNum), 1800);
}

}  // namespace
}  // namespace Proj_Tavik
