#include "framework/data/UserDataPrefs.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "tests/play/colourparking/Player.h"
#include "tests/play/Kills.h"

#include <gtest/gtest.h>

using namespace Proj_Pelk;

TEST(ColourParking, NothingIsLostByAKill) {
    Player game;
    Kills{game,
          [] {  // what waits to be taken is the player's, too
              return Format(
                  "level {0}, {1} coins", Player::Level(),
                  ItemControl::I().GoldCount() + GameFramework::UserDataPrefs::GetInt(LevelControl::WaitingCoins, 0));
          },
          [&] { return game.OpenGame(); }, [&] { EXPECT_TRUE(game.Solve() && game.GoOn()) << game.Errors(); }}
        .Run();
}
