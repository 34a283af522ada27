/*
 * Builds the solver's fixtures for one shape on one body. Points go from the shape's own space to
 * the world and from there into the unturned frame of the body, so scale and tilt are worked into
 * the outline. Circles go in as they are, polygons whole or cut into triangles, chains as one row
 * of edges. An outline that can't be used sets `bad`, which Solid2D::Add reports.
 */
#include "engine/physics/Solver2D.h"

namespace engine {

namespace {

constexpr float nearest = 2.1f * b2_linearSlop;  // points closer than this are one to the solver

bool Sound(b2Vec2 p) { return std::abs(p.x) < 1e5f && std::abs(p.y) < 1e5f; }  // false for what isn't a number

// Twice the signed area of a triangle: above 0 where c lies left of the way from a to b. (0, 0),
// (1, 0), (0, 1) gives 1.
float Side(b2Vec2 a, b2Vec2 b, b2Vec2 c) { return b2Cross(b - a, c - a); }

// Positive for counter-clockwise order, negative for clockwise; Polygon reads the direction from
// the sign.
float Area(const std::vector<b2Vec2>& points) {
    float area = 0;
    for (size_t i = 0; i < points.size(); ++i) area += b2Cross(points[i], points[(i + 1) % points.size()]) / 2;
    return area;
}

// Expects counter-clockwise points; a corner on a straight line still passes.
bool Bulges(const std::vector<b2Vec2>& points) {
    const size_t count = points.size();
    for (size_t i = 0; i < count; ++i)
        if (Side(points[i], points[(i + 1) % count], points[(i + 2) % count]) < 0) return false;
    return true;
}

bool Within(b2Vec2 p, b2Vec2 a, b2Vec2 b, b2Vec2 c) {
    return Side(a, b, p) >= 0 && Side(b, c, p) >= 0 && Side(c, a, p) >= 0;
}

/// Cuts off one corner after the other that holds no other point.
std::vector<std::array<b2Vec2, 3>> Triangles(std::vector<b2Vec2> points) {
    std::vector<std::array<b2Vec2, 3>> cut;
    while (points.size() >= 3) {
        const size_t count = points.size();
        size_t ear = count;
        for (size_t i = 0; i < count && ear == count; ++i) {
            const b2Vec2 a = points[(i + count - 1) % count], b = points[i], c = points[(i + 1) % count];
            if (Side(a, b, c) <= 0) continue;
            const bool empty = std::none_of(points.begin(), points.end(),
                                            [&](b2Vec2 p) { return p != a && p != b && p != c && Within(p, a, b, c); });
            if (empty) ear = i;
        }
        // Each round takes out one point, with or without a triangle, so the loop ends; 5 points
        // give at most 3 triangles.
        if (ear == count)
            ear = 0;  // crosses itself, or lies on one line
        else
            cut.push_back({points[(ear + count - 1) % count], points[ear], points[(ear + 1) % count]});
        points.erase(points.begin() + static_cast<ptrdiff_t>(ear));
    }
    return cut;
}

}  // namespace

ShapeParts2D::ShapeParts2D(const Shape2D& shape, b2Body& body, const SceneObject& frame)
    : shape(shape), body(body), toWorld(shape.Owner()->ToWorld()), origin(frame.Position()) {
    const Vec3 right = frame.Rotation() * Vec3::Right();
    back.Set(std::hypot(right.x, right.y) < 1e-4f ? 0 : -std::atan2(right.y, right.x));
    fixture.userData.pointer = reinterpret_cast<uintptr_t>(&shape);
    fixture.isSensor = shape.trigger;
    // Density isn't set here: Solid2D::Weigh gives it to the finished fixtures.
    fixture.friction = std::max(shape.friction, 0.f);
    fixture.restitution = Clamp01(shape.bounce);
}

// With the body at (5, 0) and turned by 90 degrees, the world point (5, 2) becomes (2, 0).
b2Vec2 ShapeParts2D::Seen(Vec2 local) const { return b2Mul(back, ToSolver(Vec2(toWorld.Point(local)) - origin)); }

void ShapeParts2D::Put(const b2Shape& outline) {
    fixture.shape = &outline;
    // The solver clones the outline, so callers may pass a local one.
    body.CreateFixture(&fixture);
}

void ShapeParts2D::Circle(Vec2 middle, float radius) {
    const Vec3 scale = shape.Owner()->WorldScale();
    b2CircleShape circle;
    circle.m_p = Seen(middle);
    // The solver has no ellipses, so the larger scale counts: radius 0.5 at scale (2, -3) gives
    // 1.5.
    circle.m_radius = radius * std::max(std::abs(scale.x), std::abs(scale.y));
    // The range is negated as a whole so that a radius that isn't a number fails as well.
    if (!Sound(circle.m_p) || !(circle.m_radius > 0.001f && circle.m_radius < 1e5f)) return void(bad = true);
    Put(circle);
}

void ShapeParts2D::Polygon(std::span<const Vec2> points) {
    std::vector<b2Vec2> seen;
    for (Vec2 point : points) {
        const b2Vec2 p = Seen(point);
        if (!Sound(p)) return void(bad = true);
        if (seen.empty() || b2Distance(seen.back(), p) > nearest) seen.push_back(p);
    }
    while (seen.size() > 1 && b2Distance(seen.front(), seen.back()) <= nearest) seen.pop_back();
    const float area = Area(seen);
    if (area < 0) std::reverse(seen.begin(), seen.end());  // mirrored, or listed clockwise
    if (seen.size() < 3 || std::abs(area) < 1e-5f) return void(bad = true);
    b2PolygonShape part;
    // The solver takes only convex polygons with few corners; other outlines go in as triangles,
    // all with the same shape pointer.
    if (seen.size() <= b2_maxPolygonVertices && Bulges(seen)) {
        part.Set(seen.data(), static_cast<int>(seen.size()));
        return Put(part);
    }
    for (const auto& triangle : Triangles(std::move(seen))) {
        if (Side(triangle[0], triangle[1], triangle[2]) < 1e-5f) continue;
        part.Set(triangle.data(), 3);
        Put(part);
    }
}

void ShapeParts2D::Chain(std::span<const Vec2> points, bool closed) {
    std::vector<b2Vec2> seen;
    for (Vec2 point : points) {
        const b2Vec2 p = Seen(point);
        if (!Sound(p)) return void(bad = true);
        if (seen.empty() || b2Distance(seen.back(), p) > nearest) seen.push_back(p);
    }
    if (closed && seen.size() > 1 && b2Distance(seen.front(), seen.back()) <= nearest) seen.pop_back();
    if (seen.size() < (closed ? 3u : 2u)) return void(bad = true);
    // The solver wants the solid side on the other hand; a mirrored chain has changed hands already.
    const Vec2 x = toWorld.Direction(Vec3::Right()), y = toWorld.Direction(Vec3::Up());
    // A positive product means not mirrored. A floor listed from left to right is then reversed
    // here and carries what stands above it.
    if (x.x * y.y - x.y * y.x > 0) std::reverse(seen.begin(), seen.end());
    b2ChainShape chain;
    const int count = static_cast<int>(seen.size());
    if (closed)
        chain.CreateLoop(seen.data(), count);
    else  // goes on straight at both ends
        chain.CreateChain(seen.data(), count, seen[0] + seen[0] - seen[1],
                          seen[seen.size() - 1] + seen[seen.size() - 1] - seen[seen.size() - 2]);
    Put(chain);
}

}  // namespace engine
