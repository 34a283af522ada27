#include "games/drawline/race/RaceRules.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

TEST(DrawLineRules, TimeThatARaceStillTakes) {
    const int64_t second = Race::TicksAnHour / 3600;
    const std::pair<int64_t, const char*> texts[] = {
        {0, "24h 0m"}, {2 * 3600 + 59, "21h 59m"}, {24 * 3600 - 30, "0h 0m"}, {50 * 3600, "0h 0m"}};
    for (const auto& [seconds, text] : texts) EXPECT_EQ(Race::TimeLeft(seconds * second, 24), text) << seconds;
}

TEST(DrawLineRules, RacersRankByHowFarTheyAre) {
    using namespace Race;
    const auto keys = [](const Ranking& ranking) { return Join(ranking.Keys(), " "); };
    const Ranking early = RankRacers(0.6f, TicksAnHour, {2, 4, 0.5});
    EXPECT_EQ(keys(early), "AI3 YOU AI1 AI2");
    EXPECT_FLOAT_EQ(early.At("AI1"), 0.5f);
    EXPECT_EQ(keys(RankRacers(1, 2 * TicksAnHour, {2, 4})), "YOU AI1 AI2");  // equals: the player wins
    EXPECT_EQ(keys(RankRacers(0, 0, {0})), "AI1 YOU");  // a row without a speed doesn't divide by 0
}

}  // namespace
}  // namespace Proj_Quib
