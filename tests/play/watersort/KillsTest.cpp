#include "tests/play/Kills.h"
#include "tests/play/watersort/Player.h"

#include <gtest/gtest.h>

using namespace DrombPuzzle;

TEST(WaterSort, NothingIsLostByAKill) {
    Player game;
    Kills{
        game,
        [] { return Format("level {0}, {1} coins", Player::Levels().CurLevelIndex(), Player::Levels().CurCoinNum()); },
        [&] { return game.OpenGame(); },
        [&] { EXPECT_TRUE(game.StartLevel() && game.Solve() && game.TakeCoins()) << game.Errors(); }}
        .Run();
}

TEST(WaterSort, AWonLevelIsPaidHoweverTheAppEndsBeforeItsResult) {
    Player game;
    ASSERT_TRUE(game.OpenGame() && game.StartLevel() && game.PourAll()) << game.Errors();
    ASSERT_FALSE(game.Find("btnNext"));
    const int coins = Player::Levels().CurCoinNum();
    ASSERT_TRUE(game.KillAndRestart() && game.OpenGame() && game.StartLevel()) << game.Errors();
    ASSERT_TRUE(game.WaitFor("btnNext")) << "an ad may lie there for half a minute";
    EXPECT_EQ(Player::Levels().CurLevelIndex(), 2);
    EXPECT_GT(Player::Levels().CurCoinNum(), coins);

    ASSERT_TRUE(game.TakeCoins() && game.KillAndRestart() && game.OpenGame() && game.StartLevel()) << game.Errors();
    game.Wait(6);
    EXPECT_FALSE(game.Find("btnNext")) << "once";
    EXPECT_EQ(Player::Levels().CurLevelIndex(), 2);
}
