#include <gtest/gtest.h>

#include "engine/input/Input.h"
#include "tests/play/parking/Player.h"

namespace Proj_Tavik {
namespace {

/// On a slow phone a flick moves and lifts within one frame, and a thumb may rest on the grass meanwhile.
TEST(ParkingFingers, AFlickCountsBesideAThumb) {
    Player player;
    ASSERT_TRUE(player.OpenGame());
    player.Wait(1);  // the curtain fades
    ExitSearch search;
    const auto next = search.Find(Player::Game());
    ASSERT_TRUE(next);
    const Vec3 middle = next.car->Owner()->Position() + Vec3(0, 0.5f, 0);
    const Vec2 from = Player::OnScreen(middle), to = Player::OnScreen(middle + next.Way() * 1.5f);
    Input::Feed({7, TouchPhase::Began, {20, 300}, {}});
    player.Step(2);
    Input::Feed({8, TouchPhase::Began, from, {}});
    player.Step();
    EXPECT_FALSE(next.car->InMotion());
    Input::Feed({8, TouchPhase::Moved, to, {}});
    Input::Feed({8, TouchPhase::Ended, to, {}});
    player.Step();
    EXPECT_TRUE(next.car->InMotion());
}

}  // namespace
}  // namespace Proj_Tavik
