#include "games/drawline/skin/SkinControl.h"
#include "tests/play/drawline/Road.h"
#include "tests/play/Kills.h"

namespace Proj_Quib {
namespace {

class DrawLineKills : public OnTheRoad {};

TEST_F(DrawLineKills, NothingIsLost) {
    Kills{player,
          [] { return Format("level {0}, {1} coins", Player::Levels().MaxLevel(), Skin::SkinControl::I().CurMoney()); },
          [&] { return player.OpenGame(); },
          [&] {
              EXPECT_TRUE(Win()) << player.Errors();
              EXPECT_TRUE(player.WaitUntil([&] {
                  for (const char* button : {"btn_Continue", "btn_close", "btnClose"}) player.TapIfSeen(button);
                  return !Player::Levels().IsWin;
              }));
          }}
        .Run();
}

}  // namespace
}  // namespace Proj_Quib
