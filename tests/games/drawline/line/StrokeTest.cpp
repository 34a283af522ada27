#include "games/drawline/line/LineMesh.h"
#include "games/drawline/line/StrokeRules.h"

#include <gtest/gtest.h>

namespace Proj_Quib {
namespace {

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

}  // namespace
}  // namespace Proj_Quib
