#include "tests/play/Kills.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

using namespace Proj_Tavik;

TEST(Parking, NothingIsLostByAKill) {
    Player game;
    Kills{game,
          [] {  // who has won a level is on the next one, also in front of the result
              const auto& progress = Player::Levels().mlevelDatamanager->data;
              return Format("level {0}, {1} gold", progress.currentid + progress.won,
                            Player::Levels().userDataManager->GetGold());
          },
          [&] { return game.OpenGame(); },
          [&] { EXPECT_TRUE(game.PlayLevel() && game.GoOn() && game.WaitToPlay()) << game.Errors(); }}
        .Run();
}
