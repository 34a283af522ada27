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
