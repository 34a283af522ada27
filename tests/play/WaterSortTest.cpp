// The water-sort game as a person plays it, from the launcher on.
#include "tests/play/WaterSortPlayer.h"

using namespace DrombPuzzle;

namespace {

TEST(WaterSort, FirstLevel) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    player.Wait(2);
    player.Shot("watersort-home");
    ASSERT_TRUE(player.StartLevel()) << player.Errors();
    player.Shot("watersort-level1");
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(player.Solve([&](int) {
        player.Wait(0.6f);
        player.Shot("watersort-pour");
    })) << player.Errors();
    player.Wait(1.5f);
    player.Shot("watersort-result");
    EXPECT_GT(Player::Levels().CurCoinNum(), coins);
    ASSERT_TRUE(player.TakeCoins());
    player.Wait(3);
    player.Shot("watersort-home-2");
    EXPECT_EQ(Player::Levels().CurLevelIndex(), 2);
    ASSERT_TRUE(player.StartLevel()) << player.Errors();
    player.Shot("watersort-level2");
    EXPECT_EQ(player.Errors(), "");
}

TEST(WaterSort, ThirtyLevelsInARow) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    for (int level = 1; level <= 30; ++level) {
        SCOPED_TRACE("level " + std::to_string(level));
        ASSERT_TRUE(player.StartLevel()) << player.Errors() << player.Shot("watersort-stuck");
        ASSERT_EQ(Player::Levels().CurLevelIndex(), level);
        ASSERT_TRUE(player.Solve()) << player.Errors() << player.Shot("watersort-stuck");
        if (level % 10 == 0) player.Shot("watersort-result-" + std::to_string(level));
        ASSERT_TRUE(player.TakeCoins()) << player.Errors();
    }
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
