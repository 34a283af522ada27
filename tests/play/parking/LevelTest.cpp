#include "framework/core/MsgDispatcher.h"
#include "games/parking/data/Messages.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

TEST(Parking, FirstLevelIsWonByDrags) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Wait(0.5f);
    player.Shot("parking-level1");
    EXPECT_TRUE(player.PlayLevel());
    player.Shot("parking-won");
    puts(player.Errors().c_str());
}

}  // namespace
}  // namespace Proj_Tavik
