// Rules that need no scene.
#include "games/drawline/data/DovTool.h"
#include "games/drawline/level/LevelNumbers.h"
#include "games/drawline/level/LineStars.h"
#include "games/drawline/play/LineMesh.h"
#include "games/drawline/play/StrokeRules.h"
#include "games/drawline/race/RaceRules.h"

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

TEST(DrawLineRules, TimeThatARaceStillTakes) {
    const int64_t second = Race::TicksAnHour / 3600;
    const std::pair<int64_t, const char*> texts[] = {
        {0, "24h 0m"}, {2 * 3600 + 59, "21h 59m"}, {24 * 3600 - 30, "0h 0m"}, {50 * 3600, "0h 0m"}};
    for (const auto& [seconds, text] : texts) EXPECT_EQ(Race::TimeLeft(seconds * second, 24), text) << seconds;
}

TEST(DrawLineRules, VectorsOfTables) {
    const std::pair<const char*, Vec3> texts[] = {
        {"(1.5,-2,0)", {1.5f, -2, 0}}, {"", {}},    {"()", {}}, {"(3", {3, 0, 0}},
        {"((1,2,3,4))", {1, 2, 3}},    {"none", {}}};
    for (const auto& [text, value] : texts) EXPECT_EQ(DovTool::PraseStringToVector3(text), value) << text;
    for (int i = 0; i < 200; ++i) {
        const float length = DovTool::GetRandomVector2().Length();
        EXPECT_TRUE(length == 0 || std::abs(length - 1) < 1e-4f) << length;
    }
}

TEST(DrawLineRules, StrokesSlideAlongEdges) {
    const std::vector<Edge> box = {{{0, 0}, {0, 2}}, {{0, 2}, {2, 2}}, {{2, 2}, {2, 0}}, {{2, 0}, {0, 0}}};
    const std::vector<Edge> slope = {{{0, 0}, {2, 0}}, {{2, 0}, {0, 2}}, {{0, 2}, {0, 0}}};
    struct Case {
        const char* what;
        const std::vector<Edge>& edges;
        Vec2 from, to, stop, goesOnAt;
    };
    for (const Case& c : {Case{"down a wall", box, {-1, 1.5f}, {1, 0.5f}, {-0.01f, 1}, {-0.01f, 0.5f}},
                          {"not beyond its end", box, {-1, 1}, {1, -5}, {-0.01f, -2}, {-1, 1}},
                          {"along a roof", box, {0.5f, 3}, {1.5f, 1}, {1, 2.01f}, {1.5f, 2.01f}},
                          {"up to a little beyond the corner", box, {1, 3}, {3.5f, 1.9f}, {1, 2.01f}, {1, 3}},
                          {"down a falling edge", slope, {1, 2}, {1.5f, 0.2f}, {1.3f, 0.8f}, {1.5f, 0.6f}},
                          {"what is round has no edges", {}, {-1, 1}, {1, 1}, {-0.01f, 1}, {-1, 1}}})
        EXPECT_EQ(SlideAlong(c.edges, c.from, c.to, c.stop), c.goesOnAt) << c.what;
    EXPECT_EQ(OutOf(box, {0.2f, 1}), Vec2(-0.01f, 1));
    EXPECT_EQ(OutOf(box, {1, 2}), Vec2(1, 2.01f));  // on the edge itself
    EXPECT_FALSE(SegmentIntersect({{0, 0}, {0, 1}}, {1, 0}, {1, 1}));
    EXPECT_TRUE(SegmentIntersect({{0, 0}, {0, 1}}, {-1, 1}, {1, 1}));  // ends count
}

TEST(DrawLineRules, TheLineGrowsAtItsEnd) {
    EXPECT_EQ(LineMesh::BuildPieceVertices(2, 0.1f, 0.5f).size(), 28u);
    EXPECT_EQ(LineMesh::GetPieceTriangles().size(), 52u * 3);
    LineMesh line(0.1f, 0.5f);
    line.Add({0, 0}, {1, 0});
    line.SetTip({1, 0}, Vec2(2, 0));
    EXPECT_NEAR(line.Get()->Bounds().half.x, 1.1f, 0.01f);
    line.SetTip({1, 0}, Vec2(1.5f, 0));  // in place of the last one
    EXPECT_EQ(line.Get()->vertices.size(), 56u);
    line.Add({1, 0}, {1, 1});
    EXPECT_EQ(line.Get()->vertices.size(), 56u);
    line.SetTip({1, 1}, std::nullopt);
    EXPECT_EQ(line.Pieces(), 2);
    EXPECT_NEAR(line.Get()->Bounds().half.y, 0.6f, 0.01f);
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
