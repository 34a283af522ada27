#include "tests/play/parking/CityVisitor.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

EGuideState Step(int id) { return GuideSystem::I().GetGuideState(id); }

/// Who reaches level 8 sees the button, goes there through the clouds, and has a house, coins and a tree after a minute.
TEST(ParkingCity, AFirstVisit) {
    CityVisitor player;
    ASSERT_TRUE(player.OpenGame());
    ASSERT_TRUE(player.Board(7));
    EXPECT_FALSE(player.Find("btn_city"));
    ASSERT_TRUE(player.Board(8));
    const double begun = Clock::I().time;
    ASSERT_TRUE(player.GoToCity());
    for (int id = 1; id <= 5; ++id) {
        ASSERT_TRUE(player.WaitUntil([&] { return Step(id) == EGuideState::Runing; }, 10)) << id << player.Errors();
        player.Wait(3);  // he reads
        player.Shot(Format("parking-city-guide-{0}", id));
        player.FollowGuide();
        ASSERT_TRUE(player.WaitUntil([&] { return Step(id) == EGuideState::Over; }, 2)) << id;
    }
    player.Wait(1);
    EXPECT_LT(Clock::I().time - begun, 60);
    EXPECT_EQ(player.Areas().Area(101)->DecorateId, (std::vector{10100, 10103}));
    EXPECT_EQ(player.Gold(), 10);
    ASSERT_TRUE(player.TapWhenReady("btnClose"));
    player.Wait(1.5f);
    player.Shot("parking-city-taught");
    ASSERT_TRUE(player.GoBack());
    player.Wait(1);
    player.Shot("parking-city-back");

    // The next day coins wait, once.
    player.SetClock(int64_t(1'830'000'000) * 1000);
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame());
    player.SetClock(int64_t(1'830'090'000) * 1000);
    ASSERT_TRUE(player.KillAndRestart() && player.OpenGame() && player.GoToCity());
    EXPECT_EQ(player.Areas().GetAddupMoneyNumber(101), 11);
    player.Shot("parking-city-next-day");
    player.TapSign(101, "goldImg");
    ASSERT_TRUE(player.WaitUntil([&] { return player.TextOf("textGoldCount") == "21"; }, 5));
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Tavik
