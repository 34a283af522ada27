/*
 * Makes outlines from corners, curves and names of shapes, and fills them with triangles. An
 * outline is a closed ring of points, counter-clockwise, with an outward direction at each.
 * NamedOutline lays out a shape in a box of about -1 to 1 and stretches it to the size; curved
 * shapes then go through SmoothOutline, cornered ones through RoundedOutline. FillOutline cuts
 * triangles off the ring and answers with indices into the outline.
 */
#include "engine/shapes/Outline.h"

#include <numeric>

namespace engine {

namespace {

// A quarter turn clockwise, which points outward on a counter-clockwise ring: along (1, 0), the
// lower edge, it gives (0, -1).
Vec2 OutOf(Vec2 along) { return {along.y, -along.x}; }
float Cross(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

float Area(const std::vector<Vec3>& corners) {
    float twice = 0;
    for (size_t i = 0; i < corners.size(); ++i)
        twice += Cross(Vec2(corners[i]), Vec2(corners[(i + 1) % corners.size()]));
    return twice / 2;
}

/// Points around the middle, their distance told by `radius(angle)`, from the top on.
template <class Radius>
std::vector<Vec2> Polar(int count, Radius radius) {
    std::vector<Vec2> points;
    for (int i = 0; i < count; ++i) {
        const float angle = Pi / 2 + 2 * Pi * float(i) / float(count);
        points.push_back(Vec2(std::cos(angle), std::sin(angle)) * radius(i, angle));
    }
    return points;
}

}  // namespace

// Steps grow with the root of the radius, which keeps the gap between chord and arc about the
// same. For a quarter turn at fine 1, radius 1 gives 9 and radius 4 gives 18; a half turn at
// radius 4 would need 36 and is held at 32.
int ArcSteps(float radius, float turn, float fine) {
    return std::clamp(int(std::lround(fine * 9 * std::sqrt(std::max(radius, 0.f)) * turn / (Pi / 2))), 1, 32);
}

Outline RoundedOutline(std::vector<Vec3> corners, float fine) {
    if (corners.size() < 3) throw ShapeFault("an outline needs three corners");
    const float area = Area(corners);
    if (std::abs(area) < 1e-7f) throw ShapeFault("the outline encloses nothing");
    if (area < 0) std::reverse(corners.begin(), corners.end());
    Outline outline;
    const size_t count = corners.size();
    for (size_t i = 0; i < count; ++i) {
        const Vec2 at = corners[i], before = corners[(i + count - 1) % count], after = corners[(i + 1) % count];
        const Vec2 in = (at - before).Normalized(), on = (after - at).Normalized();
        const float turn = std::atan2(std::abs(Cross(in, on)), Dot(in, on)), way = Cross(in, on) < 0 ? -1.f : 1.f;
        // How far from the corner the arc begins, per unit of radius: 1 at a right angle. The
        // limits keep it finite where the line turns back and above zero where it runs straight,
        // as it is a divisor below.
        const float slope = std::max(std::tan(std::min(turn, 3.1f) / 2), 1e-4f);
        // Less than half of the shorter edge, so that the arcs of neighbouring corners don't
        // overlap: in a square of side 10, a radius of 8 becomes 4.9.
        const float cut = std::min(corners[i].z * slope, std::min(Distance(at, before), Distance(at, after)) * 0.49f),
                    radius = cut / slope;
        // Inside the ring at a convex corner, outside at a notch. Going along (1, 0) into the
        // corner (5, 0) and then upward, radius 2 gives (3, 2).
        const Vec2 center = at - in * cut - OutOf(in) * (radius * way);
        // Moving the corner along this shifts both edges by one: (1, -1) for that corner. The
        // floor keeps sharp tips from running far out.
        const Vec2 onward = (OutOf(in) + OutOf(on)) / std::max(1 + Dot(in, on), 0.1f);
        const int steps = turn < 0.02f ? 0 : ArcSteps(std::max(radius, 0.02f), turn, fine);
        for (int step = 0; step <= steps; ++step) {
            const float angle = way * turn * (steps ? float(step) / float(steps) : 0.5f);
            const Vec2 start = OutOf(in), out(start.x * std::cos(angle) - start.y * std::sin(angle),
                                              start.x * std::sin(angle) + start.y * std::cos(angle));
            OutlinePoint point{center + out * (radius * way), out};
            if (way > 0) point.round = radius, point.core = center, point.onward = onward;
            outline.push_back(point);
        }
    }
    return outline;
}

Outline SmoothOutline(const std::vector<Vec2>& points) {
    Outline outline;
    const size_t count = points.size();
    for (size_t i = 0; i < count; ++i)
        outline.push_back({points[i], OutOf(points[(i + 1) % count] - points[(i + count - 1) % count]).Normalized()});
    return outline;
}

Outline NamedOutline(std::string_view name, Vec2 size, float round, float fine) {
    const Vec2 half = size / 2;
    const int around = 4 * ArcSteps(std::max(half.x, half.y), Pi / 2, fine * 1.5f) + 4;
    std::vector<Vec2> points;
    bool smooth = true;
    // The flower's count is a multiple of 10, so the tips of its five petals and the dips between
    // them fall on points.
    if (name == "circle")
        points = Polar(around, [](int, float) { return 1.f; });
    else if (name == "flower")
        points = Polar(std::max(around, 30) / 10 * 10,
                       [](int, float angle) { return 0.72f + 0.28f * std::abs(std::cos(2.5f * (angle - Pi / 2))); });
    else if (name == "drop")
        points = Polar(around,
                       [](int, float angle) { return 0.62f + 0.38f * std::pow(std::max(0.f, std::sin(angle)), 6.f); });
    else if (name == "heart") {
        for (int i = 0; i < std::max(around, 24); ++i) {
            // Counts downward to go round counter-clockwise. The half step keeps points off the
            // dip and the lower tip, where the direction of the curve jumps.
            const float t = -2 * Pi * (float(i) + 0.5f) / float(std::max(around, 24)), x = std::sin(t);
            points.push_back(Vec2(16 * x * x * x, 13 * std::cos(t) - 5 * std::cos(2 * t) - 2 * std::cos(3 * t) -
                                                      std::cos(4 * t) + 2.5f) /
                             16);
        }
    } else {
        smooth = false;
        if (name == "rect") points = {{1, 1}, {-1, 1}, {-1, -1}, {1, -1}};
        if (name == "diamond") points = {{0, 1}, {-0.8f, 0}, {0, -1}, {0.8f, 0}};
        if (name == "triangle") points = {{0, 0.95f}, {-1, -0.8f}, {1, -0.8f}};
        if (name == "star") points = Polar(10, [](int i, float) { return i % 2 ? 0.5f : 1.05f; });
    }
    for (Vec2& point : points) point = point * half;
    if (smooth) return SmoothOutline(points);
    if (points.empty()) return {};
    std::vector<Vec3> corners;
    // The radius joins after the stretching, so corners stay circular in a box that isn't square.
    for (const Vec2 point : points) corners.push_back({point.x, point.y, round});
    return RoundedOutline(corners, fine);
}

std::vector<std::array<int, 3>> FillOutline(const Outline& outline, float in) {
    std::vector<Vec2> points;
    std::vector<int> left;
    for (const OutlinePoint& point : outline) {  // equal neighbours would hide the ears between them
        const Vec2 at = point.In(in);
        // Repeats are left out of the ring but not out of the points, so that the indices still
        // match the outline.
        if (points.empty() || !(at == points[size_t(left.back())])) left.push_back(int(points.size()));
        points.push_back(at);
    }
    while (left.size() > 3 && points[size_t(left.front())] == points[size_t(left.back())]) left.pop_back();

    std::vector<std::array<int, 3>> triangles;
    const auto side = [&](int a, int b, int c) {
        return Cross(points[size_t(b)] - points[size_t(a)], points[size_t(c)] - points[size_t(a)]);
    };
    const auto cut = [&](size_t i) {
        const size_t count = left.size();
        const int a = left[(i + count - 1) % count], b = left[i], c = left[(i + 1) % count];
        // Notches and flat corners are no ears. Below, points on the edge of the triangle don't
        // block it, but those inside do.
        if (side(a, b, c) <= 0) return false;
        for (const int other : left)
            if (other != a && other != b && other != c && side(a, b, other) > 1e-9f && side(b, c, other) > 1e-9f &&
                side(c, a, other) > 1e-9f)
                return false;
        triangles.push_back({a, b, c});
        return true;
    };
    // Ears are cut all round in turn, which gives fewer slivers than one place after the other.
    for (size_t i = 0, failed = 0; left.size() > 2;) {
        i %= left.size();
        if (cut(i)) {
            left.erase(left.begin() + ptrdiff_t(i));
            // The next point has moved to i, so this skips it: in a convex ring of points 0 to 5,
            // the tips cut first are 0, 2 and 4.
            failed = 0, ++i;
        } else if (++failed > left.size()) {
            // What is left has no area, or the line crosses itself.
            float area = 0;
            // Reached after a full round without an ear. A remainder without area needs no
            // triangles; otherwise the second try passes 0, so it can't start a third.
            for (size_t k = 1; k + 1 < left.size(); ++k) area += std::abs(side(left[0], left[k], left[k + 1]));
            if (area > 1e-4f && in > 0) return FillOutline(outline, 0);  // a sharp tip that is narrower than its bevel
            if (area > 1e-4f) throw ShapeFault("the outline crosses itself");
            break;
        } else
            ++i;
    }
    return triangles;
}

}  // namespace engine
