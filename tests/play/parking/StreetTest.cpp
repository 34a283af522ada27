#include "framework/core/MsgDispatcher.h"
#include "games/parking/data/Messages.h"
#include "tests/play/parking/Player.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

/// Pictures of the street at one size of screen: boards small and large, a bump, cars on the ring, a win.
void Look(Vec2 size, const std::string& name, std::initializer_list<int> levels) {
    Player player(size);
    ASSERT_TRUE(player.OpenGame());
    const auto shot = [&](const std::string& what) { player.Shot("street-" + what + "-" + name); };
    for (int level : levels) {
        GameFramework::MsgDispatcher::SendMessage(Msg::Selectlevel, {level});
        player.Wait(3);
        ASSERT_TRUE(player.WaitToPlay()) << level;
        player.Wait(1);
        shot("level" + std::to_string(level));
    }
    puts(player.Errors().c_str());
}

TEST(ParkingStreet, Middle) { Look({720, 1280}, "720", {1, 9, 24}); }
TEST(ParkingStreet, Small) { Look({360, 640}, "360", {1, 24}); }
TEST(ParkingStreet, Tall) { Look({1080, 2400}, "tall", {1, 24}); }

}  // namespace
}  // namespace Proj_Tavik
