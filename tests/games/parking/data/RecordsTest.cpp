#include "games/parking/rules/CityOutput.h"
#include "games/parking/street/CarLook.h"
#include "games/parking/street/NPCControl.h"
#include "games/parking/street/SwipeControl.h"
#include "games/parking/tasks/GameTaskC.h"

#include <gtest/gtest.h>

namespace Proj_Tavik {
namespace {

using GameFramework::DateTime;

TEST(GameDate, IsReadInOneFormAndInTheSureOnesOfEarlierVersions) {
    const struct {
        const char* text;
        std::optional<DateTime> date;
    } cases[] = {
        {"2025-03-15 08:30:00", DateTime::Of(2025, 3, 15, 8, 30)},
        {"2025/3/15 8:30:00", DateTime::Of(2025, 3, 15, 8, 30)},
        {"3/15/2025 8:30:00 AM", DateTime::Of(2025, 3, 15, 8, 30)},
        {"15.03.2025 08:30:00", DateTime::Of(2025, 3, 15, 8, 30)},
        {"3/4/2025 8:30:00 AM", std::nullopt},  // March or April
        {"", std::nullopt},
        {"yesterday", std::nullopt},
        {"2025-13-41", std::nullopt},
    };
    for (const auto& one : cases) EXPECT_EQ(GameTaskC::ReadDate(one.text), one.date) << one.text;
    const DateTime now = DateTime::Of(2024, 12, 31, 23, 59, 1);
    EXPECT_EQ(GameTaskC::ReadDate(GameTaskC::DateText(now)), now);
    EXPECT_TRUE(GameTaskC::IsGreaterDay(DateTime::Of(2025, 1, 1), now));
    EXPECT_FALSE(GameTaskC::IsGreaterDay(now, DateTime::Of(2024, 12, 31)));
}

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

TEST(CityOutput, BuffsAreCutToWholeCoinsAndSeconds) {
    SettingConfig setting;
    setting.BuffProductX = 50, setting.BuffCDX = 30, setting.productTime = 10, setting.GoldAddX = 0,
    setting.GoldAddY = 20;
    const CityOutput city{setting};
    EXPECT_EQ(city.GetOutput(7, false), 7);
    EXPECT_EQ(city.GetOutput(7, true), 10);
    EXPECT_EQ(city.GetProductTime(false), 10);
    EXPECT_EQ(city.GetProductTime(true), 7);
    EXPECT_EQ(city.GoldBuff(4), 0);
    for (int i = 0; i < 100; ++i) {
        const auto parts = CityOutput::Split(100);
        EXPECT_LE(parts[0], 50);
        EXPECT_LE(std::accumulate(parts.begin(), parts.end(), 0), 100);
    }
}

TEST(Person, WalksOutAndBack) {
    const Vec2 a(0, 0), b(1, 0), c(2, 0), d(3, 0);
    EXPECT_EQ(NPCControl::Loop({a, b, c, d}), (std::vector<Vec2>{a, b, c, d, c, b}));
    EXPECT_EQ(NPCControl::Loop({a, b}), (std::vector<Vec2>{a, b}));
    EXPECT_EQ(NPCControl::Loop({a}), (std::vector<Vec2>{a}));
}

}  // namespace
}  // namespace Proj_Tavik
