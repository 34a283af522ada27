#include "tests/play/drawline/Player.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

TEST(DrawLine, FirstLevel) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Shot("drawline-level1");
    player.Draw({{-1.5f, -4.85f}, {2.3f, -4.85f}}, false);
    player.Shot("drawline-stroke");
    player.Lift({2.3f, -4.85f});
    player.Wait(1);
    player.Shot("drawline-drive");
    EXPECT_TRUE(player.WaitUntil([&] { return player.Levels().CurLevelId() == 2; }, 10));
    player.Wait(1);
    player.Shot("drawline-won");
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Quib
