#include "games/parking/street/StreetGround.h"

#include "engine/draw/MeshRenderer.h"
#include "engine/scene/SceneObject.h"
#include "engine/shapes/ShapeMesh.h"
#include "engine/shapes/Solids.h"

namespace Proj_Tavik {

namespace {

constexpr float UsualCorner = 1.7f, RoundCorner = 3.4f;  // how round the roads are outside
constexpr float ExitCorner = 1.1f;                       // where the way out leaves them
constexpr float KerbWide = 0.3f, KerbHigh = 0.14f;
constexpr float Far = 70;  // lawn beyond the roads

/// Puts flat and slightly raised things together, each in its colour.
class Flats {
public:
    void Quad(Vec2 low, Vec2 high, float y, Color colour) {
        const int first = Point(low, y, colour);
        Point({high.x, low.y}, y, colour), Point(high, y, colour), Point({low.x, high.y}, y, colour);
        shape.Triangle(first, first + 1, first + 2);
        shape.Triangle(first, first + 2, first + 3);
    }
    /// Between a point and a line that is seen whole from it.
    void Fan(Vec2 middle, const std::vector<Vec2>& rim, float y, Color colour) {
        const int first = Point(middle, y, colour);
        for (Vec2 at : rim) Point(at, y, colour);
        for (int i = 1; i < int(rim.size()); ++i) shape.Triangle(first, first + i, first + i + 1);
    }
    void Fill(const Outline& outline, float in, float y, Color colour) {
        const int first = int(shape.points.size());
        for (const OutlinePoint& point : outline) Point(point.In(in), y, colour);
        for (const auto& corners : FillOutline(outline, in))
            shape.Triangle(first + corners[0], first + corners[1], first + corners[2]);
    }
    /// Along the outside of an outline, softly rounded.
    void Kerb(const Outline& outline, float y, Color colour) {
        struct Row {
            float out, up, outward, upward;
        };
        static constexpr Row rows[] = {{0, -0.05f, -1, 0},
                                       {0, KerbHigh - 0.05f, -0.9f, 0.4f},
                                       {0.05f, KerbHigh, -0.3f, 1},
                                       {KerbWide - 0.05f, KerbHigh, 0.3f, 1},
                                       {KerbWide, KerbHigh - 0.05f, 0.9f, 0.4f},
                                       {KerbWide, -0.05f, 1, 0}};
        const int first = int(shape.points.size());
        for (const Row& row : rows)
            for (const OutlinePoint& point : outline) {
                const Vec2 at = point.In(-row.out), out = point.out * row.outward;
                const int added = shape.Add({at.x, y + row.up, at.y}, Vec3(out.x, row.upward, out.y).Normalized());
                shape.points[size_t(added)].colour = colour, shape.points[size_t(added)].gloss = 0.15f;
            }
        shape.Rows(first, int(std::size(rows)), int(outline.size()), true);
    }
    /// A chevron that points along `way`.
    void Arrow(Vec2 at, Vec2 way, float size, float y, Color colour) {
        Shape stroke = MakeStroke({{-0.5f * size, -0.24f * size}, {0, 0.24f * size}, {0.5f * size, -0.24f * size}},
                                  0.24f * size, 1);
        for (ShapePoint& point : stroke.points) point.colour = colour, point.gloss = 0;
        shape.Append(
            stroke.Placed({{at.x, y, at.y}, Quat::Euler({0, ToDegrees(std::atan2(way.x, way.y)), 0}), Vec3::One()}));
    }
    Shape shape;

private:
    int Point(Vec2 at, float y, Color colour) {
        const int added = shape.Add({at.x, y, at.y}, {0, 1, 0});
        shape.points[size_t(added)].colour = colour;
        return added;
    }
};

std::vector<Vec2> Arc(Vec2 middle, float radius, float fromDegrees) {
    std::vector<Vec2> points;
    constexpr int steps = 10;
    for (int i = 0; i <= steps; ++i) {
        const float angle = ToRadians(fromDegrees + 90 * float(i) / steps);
        points.push_back(middle + Vec2(std::cos(angle), std::sin(angle)) * radius);
    }
    return points;
}

/// Evenly from one end to the other, at least so far from both.
void ArrowsAlong(Flats& layers, Vec2 from, Vec2 to, float y, Color colour) {
    const float length = Distance(from, to), apart = 2.7f;
    const Vec2 way = (to - from) / std::max(length, 0.01f);
    const int count = std::max(1, int(length / apart));
    for (int i = 0; i < count; ++i)
        layers.Arrow(from + way * (length * (float(i) + 0.5f) / float(count)), way, 0.95f, y, colour);
}

/// Where the roads' outer edge turns into the way out.
Vec2 ExitMiddle(Vec2 size) { return {Road + ExitCorner, size.y + ExitCorner}; }

/// In mown stripes; the roads' corners are rounded by what lies over them.
void LayLawn(Flats& layers, const StreetGround& colours, Vec2 size, float corner, float y) {
    constexpr float stripe = 2;
    std::vector<float> cuts{0, Road, Road + ExitCorner, size.x};
    for (float x = -Far; x <= size.x + Far; x += stripe) cuts.push_back(x);
    std::sort(cuts.begin(), cuts.end());
    const auto tone = [&](float x) {
        return int(std::floor((x + Far) / stripe)) % 2 ? colours.lawnLight : colours.lawn;
    };
    for (size_t i = 0; i + 1 < cuts.size(); ++i) {
        const float from = cuts[i], to = cuts[i + 1], middle = (from + to) / 2;
        if (to - from < 0.001f) continue;
        const Color colour = tone(middle);
        if (middle < 0 || middle > size.x) {
            layers.Quad({from, -Far}, {to, size.y + Far}, y, colour);
            continue;
        }
        layers.Quad({from, -Far}, {to, 0}, y, colour);
        if (middle > Road)
            layers.Quad({from, middle < Road + ExitCorner ? size.y + ExitCorner : size.y}, {to, size.y + Far}, y,
                        colour);
    }
    layers.Fan({0, 0}, Arc({corner, corner}, corner, 180), y, tone(0.1f));
    layers.Fan({size.x, 0}, Arc({size.x - corner, corner}, corner, 270), y, tone(size.x - 0.1f));
    layers.Fan(size, Arc(size - Vec2(corner, corner), corner, 0), y, tone(size.x - 0.1f));
    layers.Fan(ExitMiddle(size), Arc(ExitMiddle(size), ExitCorner, 180), y, tone(Road + 0.1f));
}

/// One smooth surface over the pieces of road and their seams, and the kerb along it.
void LayRoads(Flats& layers, const StreetGround& colours, Vec2 size, float corner, float y) {
    const float surface = y + 0.005f;
    if (colours.road.a > 0) {
        layers.Fan({Road, size.y}, Arc(ExitMiddle(size), ExitCorner, 180), surface, colours.road);
        layers.Quad({0, 0}, size, surface, colours.road);
        layers.Quad({0, size.y}, {Road, size.y + Far}, surface, colours.road);
    }
    const Outline roads = RoundedOutline({{0, 0, corner},
                                          {size.x, 0, corner},
                                          {size.x, size.y, corner},
                                          {Road, size.y, ExitCorner},
                                          {Road, size.y + Far, 0},
                                          {0, size.y + Far, 0}},
                                         1.4f);
    layers.Kerb(roads, y, colours.kerb);
}

/// A little larger than its cells, with a line every two of them.
void LayCarPark(Flats& layers, const StreetGround& colours, Vec2 size, float y) {
    const Vec2 end = size - Vec2(Road, Road);
    const Outline park =
        RoundedOutline({{Road, Road, 0.6f}, {end.x, Road, 0.6f}, {end.x, end.y, 0.6f}, {Road, end.y, 0.6f}}, 1.4f);
    layers.Fill(park, -0.22f, y, colours.kerb);
    layers.Fill(park, -0.06f, y + 0.012f, colours.board);
    constexpr float half = 0.025f, inset = 0.05f;
    for (float x = Road + 2; x < end.x; x += 2)
        layers.Quad({x - half, Road + inset}, {x + half, end.y - inset}, y + 0.02f, colours.boardLines);
    for (float z = end.y - 2; z > Road; z -= 2)
        layers.Quad({Road + inset, z - half}, {end.x - inset, z + half}, y + 0.02f, colours.boardLines);
}

/// Which way round: the far road to the right, and home by the left one.
void PaintArrows(Flats& layers, const StreetGround& colours, Vec2 size, float y) {
    const float middle = Road / 2.f, right = size.x, top = size.y;
    ArrowsAlong(layers, {Road + 0.6f, top - middle}, {right - Road, top - middle}, y, colours.arrows);
    ArrowsAlong(layers, {right - middle, top - Road}, {right - middle, Road}, y, colours.arrows);
    ArrowsAlong(layers, {right - Road, middle}, {Road, middle}, y, colours.arrows);
    ArrowsAlong(layers, {middle, Road}, {middle, top - Road}, y, colours.arrows);
    for (float z : {top - 1.5f, top - 0.8f}) layers.Arrow({middle, z}, {0, 1}, 1.1f, y, colours.exitArrows);
    ArrowsAlong(layers, {middle, top + 5}, {middle, top + 26}, y, colours.arrows);
}

}  // namespace

StreetGround::~StreetGround() { Destroy(mesh); }

void StreetGround::Lay(int width, int height, float roadsAt, bool roundCorners) {
    const Vec2 size(float(width) + 2 * Road, float(height) + 2 * Road);  // with the roads around the car park
    const float onRoad = roadsAt + 0.012f, corner = roundCorners ? RoundCorner : UsualCorner;
    Flats layers;
    LayLawn(layers, *this, size, corner, roadsAt + KerbHigh - 0.07f);
    LayRoads(layers, *this, size, corner, roadsAt);
    LayCarPark(layers, *this, size, onRoad);
    PaintArrows(layers, *this, size, onRoad);

    auto* renderer = Owner()->GetOrAdd<MeshRenderer>();
    Destroy(mesh);
    renderer->mesh = mesh = MakeMesh(std::move(layers.shape));
    renderer->castsShadow = false;
}

}  // namespace Proj_Tavik
