#include "tests/play/packing/Player.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

TEST(Packing, FirstLevel) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    player.Wait(0.5f);
    player.Shot("packing-closed");
    EXPECT_TRUE(player.OpenDoor());
    player.Shot("packing-open");
    EXPECT_TRUE(player.OpenDrawer(0));
    player.Shot("packing-drawer");
    EXPECT_TRUE(player.Pack(4)) << player.trouble;
    player.Shot("packing-four");
    player.Wait(1);
    EXPECT_TRUE(player.Pack()) << player.trouble;
    player.Wait(0.4f);
    player.Shot("packing-last");
    player.Wait(0.8f);
    player.Shot("packing-closing");
    ASSERT_TRUE(player.GoOn()) << player.trouble;
    EXPECT_EQ(player.Levels().GetCurrentLevel(), 2);
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Sarn
