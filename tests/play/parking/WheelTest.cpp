#include "common/statistics/GameStatistics.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/draw/LuckyDrawControl.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/toolkit/RewardView.h"
#include "tests/play/parking/ScreensPlayer.h"

namespace Proj_Tavik {
namespace {

class ParkingWheel : public ScreensPlayer {
protected:
    static LuckyDrawControl& Wheel() { return LuckyDrawControl::I(); }
    static int Taken() {
        const auto& prizes = Wheel().GetLuckyDrawInfos();
        return int(
            std::count_if(prizes.begin(), prizes.end(), [](const LuckyDrawItemData& prize) { return prize.isGet; }));
    }
    /// Waits for the wheel, and closes the window of the prize.
    bool TakePrize() {
        if (!WaitForWindow("DailyTaskRewardNewUI")) return false;
        Wait(0.5f);
        const SceneObject* picture = Find("LuckyReward/Icon");
        EXPECT_TRUE(picture && picture->Get<Image>()->sprite) << "it is seen what was won";
        return TapWhenReady("Btn_GetNew") && WaitUntilClosed("DailyTaskRewardNewUI");
    }
};

/// Where it opens by itself, the level's time stands still. Midnight comes nevertheless.
TEST_F(ParkingWheel, ItsCountdownRunsOnAndSeesMidnight) {
    SetClock(1'800'000'000'000);
    ASSERT_TRUE(GoToLevel(20));  // and takes the day's present
    GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {98});
    ASSERT_TRUE(WaitForWindow("LuckyDrawUI"));
    Wait(0.5f);
    const std::string left = TextOf("Txt_TimeRefresh");
    Wait(1.5f);
    EXPECT_NE(TextOf("Txt_TimeRefresh"), left);

    ASSERT_TRUE(TapWhenReady("Btn_Free") && TakePrize());
    Wait(0.5f);
    EXPECT_FALSE(Find("Btn_Free"));
    SetClock(1'800'000'000'000 + Day);
    Wait(1.5f);
    EXPECT_EQ(Taken(), 0);
    EXPECT_TRUE(TapWhenReady("Btn_Free") && TakePrize());
    EXPECT_FALSE(Wheel().isCanFreeDraw());
    EXPECT_FALSE(Wheel().CheckLuckyDrawUI()) << "he has just seen it";
}

TEST_F(ParkingWheel, TurnsOnceADayForFreeThenForVideosAndIsFilledAgain) {
    SetClock(1'800'000'000'000);
    Wait(2);
    auto& rows = ConfigMgr::Instance().dicLuckyReward;
    for (auto& [id, row] : rows) row.RewardID = 1001;  // gold, so that all can be counted
    ASSERT_TRUE(GoToLevel(98));
    EXPECT_FALSE(IsOpen("LuckyDrawUI")) << "the player's hand has closed it already";
    ASSERT_TRUE(TapWhenReady("btn_luckyDraw") && WaitForWindow("LuckyDrawUI"));
    Wait(1);
    Shot("parking-wheel");
    ASSERT_TRUE(TapWhenReady("btn_tip"));
    Wait(0.5f);
    Shot("parking-wheel-chances");
    ASSERT_TRUE(TapWhenReady("Odds") || true);
    TapAt({360, 60});
    const int before = Gold();
    ASSERT_TRUE(TapWhenReady("Btn_Free"));
    Wait(0.5f);
    EXPECT_GT(Gold(), before) << "the prize is there before the wheel shows it";
    Shot("parking-wheel-turns");
    Tap("CloseBtn");
    EXPECT_TRUE(IsOpen("LuckyDrawUI")) << "not while it turns";
    Tap("btn_tip");
    EXPECT_FALSE(Find("objTip")) << "the chances would cover the wheel, and lie there after the prize";
    Wait(3.2f);
    Shot("parking-wheel-won");
    // Killed in front of the prize: won once, and the free turn is used.
    const int after = Gold();
    ASSERT_TRUE(Kill());
    EXPECT_EQ(Gold(), after);
    EXPECT_EQ(Taken(), 1);
    EXPECT_FALSE(Wheel().isCanFreeDraw());
    EXPECT_FALSE(Wheel().CheckLuckyDrawUI()) << "it came up today";

    ASSERT_TRUE(TapWhenReady("btn_luckyDraw") && WaitForWindow("LuckyDrawUI"));
    const int prizes = int(Wheel().GetLuckyDrawInfos().size());
    for (int turn = 2; turn <= prizes; ++turn) {
        NextVideo("watched");
        ASSERT_TRUE(TapWhenReady("Btn_Video")) << turn;
        ASSERT_TRUE(TakePrize()) << turn;
        EXPECT_EQ(Taken(), turn);
    }
    EXPECT_FALSE(Find("Btn_Video"));
    NextVideo("watched");
    ASSERT_TRUE(TapWhenReady("Btn_Refresh"));
    ASSERT_TRUE(WaitUntil([&] { return Taken() == 0; }, 3));
    EXPECT_FALSE(Wheel().isCanFreeDraw()) << "filled again isn't a new day";

    // Midnight comes while the wheel is open.
    SetClock(1'800'000'000'000 + Day);
    Wait(2);
    EXPECT_TRUE(Wheel().isCanFreeDraw());
    EXPECT_TRUE(TapWhenReady("Btn_Free") && TakePrize());
    EXPECT_TRUE(TapWhenReady("CloseBtn") && WaitUntilClosed("LuckyDrawUI") && WaitToPlay());
    SetClock(1'800'000'000'000);  // set back: no second free turn
    Wait(2);
    EXPECT_FALSE(Wheel().isCanFreeDraw());
}

/// Items and cars share numbers: whoever wins energy gets no car for it, and coins are shown as so many, whatever car
/// he has.
TEST_F(ParkingWheel, APrizeIsWhatItShows) {
    const auto looks = [] { return CommonGameModule::GameStatisticsExpansion::EventCount(Stat::SkinGot); };
    const auto owned = [&] {
        UserDataManager& user = *Levels().userDataManager;
        const auto count = [](int item) { return int(CommonGameModule::GameStatisticsExpansion::GameValue(item)); };
        return std::map<int, int>{{ItemManager::Gold, user.GetGold()},
                                  {ItemManager::Energy, user.GetChallengeStrength()},
                                  {ItemManager::TimeTicket, count(ItemManager::TimeTicket)},
                                  {ItemManager::StepTicket, count(ItemManager::StepTicket)}};
    };
    for (const int car : {1001, 1003}) Levels().skinDataManager->Give(car);
    const auto looksBefore = looks();
    std::set<int> kinds;
    for (const auto& [id, row] : ConfigMgr::Instance().dicLuckyReward) kinds.insert(row.RewardID);
    EXPECT_GE(kinds.size(), 4u);
    for (const int kind : kinds) {
        const RewardView prize = RewardView::Of(kind, 2);
        EXPECT_EQ(prize.kind, kind);
        EXPECT_EQ(prize.amount, 2);
        auto expected = owned();
        expected[kind] += 2;
        prize.Give("test");
        EXPECT_EQ(owned(), expected) << kind;
    }
    EXPECT_EQ(looks(), looksBefore);

    const int gold = Gold();
    for (const int paid : {0, ItemManager::ForOwnedSkin}) {
        RewardView{1014, 1}.Give("test");
        EXPECT_EQ(Gold(), gold + paid) << "the second time he has it";
        EXPECT_EQ(looks(), looksBefore + 1);
    }
}

/// He gets gold for it, and sees that on the wheel and in the window of the prize.
TEST_F(ParkingWheel, ALookThatThePlayerHasIsShownAsGold) {
    constexpr int Car = 1014;
    for (auto& [id, row] : ConfigMgr::Instance().dicLuckyReward) row.RewardID = Car;
    ASSERT_TRUE(GoToLevel(98));
    Wheel().RefreshReward();
    Levels().skinDataManager->Give(Car);
    const int before = Gold();
    ASSERT_TRUE(TapWhenReady("btn_luckyDraw") && WaitForWindow("LuckyDrawUI"));
    Wait(1);
    const std::string worth = ToText(int(ItemManager::ForOwnedSkin));
    EXPECT_EQ(TextOf("Txt_RewardNum"), worth);
    Shot("parking-wheel-owned");
    ASSERT_TRUE(TapWhenReady("Btn_Free") && WaitForWindow("DailyTaskRewardNewUI"));
    Wait(0.5f);
    Shot("parking-wheel-owned-prize");
    EXPECT_EQ(TextOf("Txt_LuckyReward"), "X" + worth);
    EXPECT_EQ(Gold(), before + ItemManager::ForOwnedSkin);
    EXPECT_TRUE(TakePrize());
    EXPECT_EQ(Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
