#include "tests/play/packing/Player.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

TEST(Packing, ManyLevels) {
    Player player;
    ASSERT_TRUE(player.OpenGame()) << player.Errors();
    const char* last = std::getenv("LAST");
    const int levels = last ? std::atoi(last) : 12;
    for (int level = 1; level <= levels; ++level) {
        ASSERT_EQ(player.Levels().GetCurrentLevel(), level);
        const int things = player.Levels().AllBlockCount;
        if (std::getenv("SHOTS")) {
            player.OpenDoor();
            player.Shot("packing-level" + ToText(level));
        }
        EXPECT_TRUE(player.Pack(things - 1)) << player.trouble;
        EXPECT_EQ(player.Things(), things);
        if (std::getenv("SHOTS")) player.Shot("packing-level" + ToText(level) + "-full");
        ASSERT_TRUE(player.Pack()) << player.trouble;
        ASSERT_TRUE(player.GoOn()) << player.trouble;
    }
    EXPECT_EQ(player.Errors(), "");
}

}  // namespace
}  // namespace Proj_Sarn
