#include "games/drawline/level/LevelNumbers.h"
#include "games/drawline/level/LineStars.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

TEST(DrawLineRules, LevelsNeverEnd) {
    const std::pair<int, int> played[] = {{-3, 1},    {0, 1},    {1, 1},    {31, 31},   {32, 32},
                                          {100, 100}, {101, 31}, {102, 32}, {170, 100}, {171, 31}};
    for (const auto& [level, table] : played) EXPECT_EQ(Level::MapLevel(level, 70), table) << level;
    const std::pair<int, int> special[] = {{6, 1}, {11, 2}, {101, 20}, {102, 0}, {106, 1}, {201, 20}, {206, 1}};
    for (const auto& [level, id] : special) EXPECT_EQ(Level::SpecialLevelOf(level), id) << level;
    const std::pair<int, int> looks[] = {{0, 0}, {1, 0}, {10, 0}, {11, 1}, {31, 0}};
    for (const auto& [level, look] : looks) EXPECT_EQ(Level::BackgroundOf(level, 3), look) << level;
    EXPECT_EQ(Level::BackgroundOf(5, 0), 0);
}

TEST(DrawLineRules, ShortLinesEarnStars) {
    LevelConfig row;
    row.LineLength_3 = 4, row.LineLength_2 = 6, row.LineLength_1 = 9, row.MaxLineLength = 12;
    struct Case {
        double length;
        int stars;
        float used;
    };
    for (const Case& c : {Case{0, 3, 0}, Case{4, 3, 0.269f}, Case{5, 2, 0.4295f}, Case{6, 2, 0.59f}, Case{9, 1, 0.919f},
                          Case{9.001, 1, 0.919f}, Case{12, 1, 1}}) {
        const Level::LineStars earned = Level::StarsFor(c.length, row);
        EXPECT_EQ(earned.stars, c.stars) << c.length;
        EXPECT_NEAR(earned.used, c.used, 1e-3) << c.length;
    }
}

}  // namespace
}  // namespace Proj_Quib
