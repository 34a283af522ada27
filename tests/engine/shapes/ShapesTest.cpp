#include "engine/shapes/ShapeMesh.h"
#include "engine/shapes/Solids.h"

namespace {

/// What a closed surface holds; negative where it is inside out.
float Volume(const Shape& shape) {
    float sum = 0;
    for (const ShapeTriangle& triangle : shape.triangles) {
        const auto at = [&](int i) { return shape.points[size_t(triangle.corner[i])].at; };
        sum += Dot(at(0), Cross(at(1), at(2))) / 6;
    }
    return sum;
}

float FilledArea(const Outline& outline, float in) {
    float sum = 0;
    for (const auto& [a, b, c] : FillOutline(outline, in)) {
        const auto at = [&](int i) { return outline[size_t(i)].In(in); };
        const Vec2 u = at(b) - at(a), v = at(c) - at(a);
        sum += (u.x * v.y - u.y * v.x) / 2;
    }
    return sum;
}

}  // namespace

TEST(Shapes, AreClosedLookOutwardAndKeepTheirSize) {
    const Outline star = NamedOutline("star", {1, 1}, 0.03f, 1);
    Vec2 low, high;  // its rounded tips are a little shorter
    for (const OutlinePoint& point : star)
        low = {std::min(low.x, point.at.x), std::min(low.y, point.at.y)},
        high = {std::max(high.x, point.at.x), std::max(high.y, point.at.y)};
    struct Case {
        const char* what;
        Shape shape;
        Vec3 size;
        float volume;
    };
    const Case cases[] = {
        {"sharp box", MakeBox({1, 2, 3}, 0, 0, 1), {1, 2, 3}, 6},
        {"rounded box", MakeBox({1, 1, 1}, 0.1f, 0.2f, 2), {1, 1, 1}, 0.975f},
        {"box that is all rounding", MakeBox({1, 1, 1}, 5, 0, 3), {1, 1, 1}, Pi / 6},
        {"ball", MakeBall({1, 2, 1}, 3), {1, 2, 1}, Pi / 3},
        {"lathe with sharp and round corners",
         MakeLathe({{0, 0, 0}, {0.5f, 0, 0}, {0.5f, 1, 0.02f}, {0, 1, 0}}, false, 3),
         {1, 1, 1},
         Pi / 4},
        {"ring of a tube",
         MakeTube(SmoothPath({{1, 0, 0}, {0, 0, 1}, {-1, 0, 0}, {0, 0, -1}}, 16, true), 0.1f, 0.1f, true, 3),
         {2.2f, 0.2f, 2.2f},
         2 * Pi * Pi * 0.01f},
        {"plate", MakePlate(NamedOutline("rect", {2, 1}, 0, 1), 0.5f, 0, 1), {2, 1, 0.5f}, 1},
        {"bevelled plate with a sharp, hollow outline",
         MakePlate(star, 0.4f, 0.05f, 1),
         {high.x - low.x, high.y - low.y, 0.4f},
         0.15f},
    };
    for (const Case& c : cases) {
        Shape shape = c.shape;
        shape.Orient();
        const auto [from, to] = shape.Bounds();
        EXPECT_NEAR(Distance(to - from, c.size), 0, 0.04f) << c.what;
        EXPECT_NEAR(Volume(shape), c.volume, c.volume * 0.08f) << c.what;
        for (const ShapePoint& point : shape.points) ASSERT_NEAR(point.normal.Length(), 1, 0.001f) << c.what;
        // Mirrored, it still looks outward.
        Shape mirrored = shape.Placed({{}, {}, {-1, 1, 2}});
        mirrored.Orient();
        EXPECT_NEAR(Volume(mirrored), 2 * c.volume, c.volume * 0.16f) << c.what;
    }
}

TEST(Shapes, ALineLiesInOneLayer) {
    const auto area = [](const Shape& shape) {
        float sum = 0;
        for (const auto& [corner, look] : shape.triangles) {
            const auto at = [&, &corner = corner](int i) { return shape.points[size_t(corner[i])].at; };
            sum += Cross(at(1) - at(0), at(2) - at(0)).Length() / 2;
        }
        return sum;
    };
    std::vector<Vec2> arc;
    for (int i = 0; i <= 40; ++i) arc.push_back(Vec2(std::cos(float(i) * Pi / 40), std::sin(float(i) * Pi / 40)) * 4);
    const float ends = Pi / 4;  // half a disc each
    EXPECT_NEAR(area(MakeStroke(arc, 1, 3)), 4 * Pi + ends, 0.05f);
    EXPECT_NEAR(area(MakeStroke({{0, 0}, {4, 0}, {4, 4}}, 1, 3)), 8 + 2 * ends, 0.05f) << "a round joint at the corner";
}

TEST(Shapes, OutlinesAreFilledWhole) {
    const auto corners = [](std::vector<Vec3> list) { return RoundedOutline(std::move(list), 1); };
    struct Case {
        const char* what;
        Outline outline;
        float in, area;
    };
    for (const Case& c :
         {Case{"clockwise", corners({{0, 0}, {0, 2}, {3, 2}, {3, 0}}), 0, 6},
          {"bevel beyond its rounding", corners({{0, 0, 0.1f}, {3, 0, 0.1f}, {3, 2, 0.1f}, {0, 2, 0.1f}}), 0.5f, 2},
          {"hollow", corners({{0, 0}, {3, 0}, {3, 3}, {2, 3}, {2, 1}, {0, 1}}), 0, 5},
          {"points along an edge", corners({{0, 0}, {1, 0}, {2, 0}, {2, 2}, {1, 2}, {0, 2}}), 0, 4},
          {"pit between walls", corners({{0, -5}, {9, -5}, {9, 0}, {6, 0}, {6, -3}, {3, -3}, {3, 0}, {0, 0}}), 0.1f,
           32.65f}})
        EXPECT_NEAR(FilledArea(c.outline, c.in), c.area, 0.02f) << c.what;
    EXPECT_THROW(FillOutline(corners({{0, 0}, {2, 2}, {2, 0}, {0, 1}}), 0), ShapeFault) << "crosses itself";
}

TEST(Shapes, ThoseWithoutABodyAreRefused) {
    EXPECT_THROW(MakeBox({1, 0, 1}, 0.1f, 0, 1), ShapeFault);
    EXPECT_THROW(MakeLathe({{0, 0, 0}, {0, 1, 0}}, false, 1), ShapeFault);
    EXPECT_THROW(MakeTube({{1, 1, 1}, {1, 1, 1}}, 0.1f, 0.1f, false, 1), ShapeFault);
    EXPECT_THROW(RoundedOutline({{0, 0, 0}, {1, 1, 0}, {2, 2, 0}}, 1), ShapeFault) << "a line";
    EXPECT_THROW(MakeLoft({{0, 1, 0, 1, 0}, {1, 1, 1, 0, 0}}, 1), ShapeFault) << "its front lies behind";
    EXPECT_THROW(MakeFrame({1, 1}, 0.1f, {2, 0.5f}, 0, 0.1f, 1, 0.1f, 1), ShapeFault) << "the hole is wider";
}
