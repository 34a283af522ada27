#include "games/packing/items/ItemManager.h"
#include "tests/play/Kills.h"
#include "tests/play/packing/Player.h"

#include <gtest/gtest.h>

using namespace Proj_Sarn;

TEST(Packing, NothingIsLostByAKill) {
    Player game;
    Kills{game,
          [] {  // a level that is won is the player's in front of its result, too
              const int won = Player::Levels().GetLevelData().wonGold;
              return Format("level {0}, {1} coins", Player::Levels().GetCurrentLevel() + (won >= 0),
                            Item::ItemManager::GetGoldCount() + std::max(0, won));
          },
          [&] { return game.OpenGame(); }, [&] { EXPECT_TRUE(game.Pack() && game.GoOn()) << game.trouble; }}
        .Run();
}

TEST(Packing, AWonLevelIsPaidHoweverTheAppEndsBeforeItsResult) {
    Player game;
    ASSERT_TRUE(game.OpenGame() && game.Pack()) << game.trouble;
    const int reward = Player::Levels().CurLevelGold;
    for (int start = 0; start < 2; ++start) {
        ASSERT_TRUE(game.KillAndRestart() && game.OpenGame()) << game.trouble;
        EXPECT_EQ(Player::Levels().GetCurrentLevel(), 2);
        EXPECT_EQ(Item::ItemManager::GetGoldCount(), reward) << "once";
    }
}
