#include "games/packing/items/ItemManager.h"
#include "tests/play/Kills.h"
#include "tests/play/packing/Player.h"

#include <gtest/gtest.h>

using namespace Proj_Sarn;

TEST(Packing, NothingIsLostByAKill) {
    Player game;
    Kills{game,
          [] {
              return Format("level {0}, {1} coins", Player::Levels().GetCurrentLevel(),
                            Item::ItemManager::GetGoldCount());
          },
          [&] { return game.OpenGame(); }, [&] { EXPECT_TRUE(game.Pack() && game.GoOn()) << game.trouble; }}
        .Run();
}
