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
    player.Wait(0.5f);
    player.Shot("packing-open");
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Sarn
