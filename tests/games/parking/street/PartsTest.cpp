#include "games/parking/street/CarLook.h"
#include "games/parking/street/NPCControl.h"
#include "games/parking/street/SwipeControl.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

TEST(CarLook, NamesItsModelBySkinAndSize) {
    EXPECT_EQ(CarLook::ModelName(1004, 2), "TAVIK_car05_M");
    EXPECT_EQ(CarLook::ModelName(12, 3), "TAVIK_car13_L");
    EXPECT_EQ(CarLook::ModelName(1000, 4), "");
}

TEST(SwipeControl, NamesTheLongerWay) {
    const float least = SwipeControl::LeastSwipe(1334);
    EXPECT_EQ(least, 200);
    const std::pair<Vec2, const char*> swipes[] = {
        {{200, 0}, "Tap"},          {{201, 200}, "Right Swipe"},
        {{-300, 20}, "Left Swipe"}, {{300, 300}, "Up Swipe"},  // as long in both ways
        {{10, -300}, "Down Swipe"},
    };
    for (const auto& [end, name] : swipes) EXPECT_STREQ(SwipeControl::Name({}, end, least), name);
}

TEST(Person, WalksOutAndBack) {
    const Vec2 a(0, 0), b(1, 0), c(2, 0), d(3, 0);
    EXPECT_EQ(NPCControl::Loop({a, b, c, d}), (std::vector<Vec2>{a, b, c, d, c, b}));
    EXPECT_EQ(NPCControl::Loop({a, b}), (std::vector<Vec2>{a, b}));
    EXPECT_EQ(NPCControl::Loop({a}), (std::vector<Vec2>{a}));
}

}  // namespace
}  // namespace Proj_Tavik
