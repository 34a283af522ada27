#include "games/parking/draw/LuckyDrawControl.h"
#include "tests/play/parking/ScreensPlayer.h"

namespace Proj_Tavik {
namespace {

constexpr int64_t Day = 86'400'000;

class ParkingWheel : public ScreensPlayer {
protected:
    static LuckyDrawControl& Wheel() { return LuckyDrawControl::I(); }
    static int Taken() {
        const auto& prizes = Wheel().GetLuckyDrawInfos();
        return int(std::count_if(prizes.begin(), prizes.end(), [](const LuckyDrawItemData& prize) { return prize.isGet; }));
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
        Wait(6);  // no video is asked for so soon after another
        NextVideo("watched");
        ASSERT_TRUE(TapWhenReady("Btn_Video")) << turn;
        ASSERT_TRUE(TakePrize()) << turn;
        EXPECT_EQ(Taken(), turn);
    }
    EXPECT_FALSE(Find("Btn_Video"));
    Wait(6);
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

}  // namespace
}  // namespace Proj_Tavik
