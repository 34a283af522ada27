/*
 * Turns a list of corners into a dense row of points whose corners are arcs, and finds the place
 * at a given distance along it. Set lays the points through Put, which also sums up their
 * distances, and At looks up the piece that holds the distance. At starts from the piece it found
 * last, so Set has to reset that index along with the points.
 */
#include "engine/paths/RoundedWay.h"

namespace engine {

void RoundedWay::Put(Vec3 point) {
    const float step = points.empty() ? 0 : Distance(points.back(), point);
    // Leaves no piece of zero length, which At would divide by.
    if (!points.empty() && step < 1e-4f) return;
    far.push_back(Length() + step);
    points.push_back(point);
}

void RoundedWay::Set(const std::vector<Vec3>& corners, Vec3 direction, float radius) {
    Clear();
    last = 0;
    begins = direction;
    if (corners.empty()) return;
    Put(corners.front());
    for (size_t i = 1; i + 1 < corners.size(); ++i) {
        const Vec3 corner = corners[i], back = corners[i - 1] - corner, on = corners[i + 1] - corner;
        const Vec3 in = back.Normalized(), out = on.Normalized();
        // A circle that touches both sides; it takes half of each at most, the other half is for the next corner.
        const float half = std::acos(std::clamp(Dot(in, out), -1.f, 1.f)) / 2, slope = std::tan(half);
        const float room = std::min(back.Length() / (i == 1 ? 1 : 2), on.Length() / (i + 2 == corners.size() ? 1 : 2));
        // On a right angle `half` is 45 degrees and `slope` 1, so radius 2 cuts 2 off each side;
        // with room for only 1, the arc shrinks to radius 1.
        const float cut =
            slope > 0.01f ? std::min(radius / slope, room) : 0;  // a way straight back has no corner to round
        const Vec3 middle = corner + (in + out).Normalized() * (cut / std::max(std::cos(half), 0.01f));
        const Vec3 from = corner + in * cut - middle, to = corner + out * cut - middle;
        const float turn = Pi - 2 * half;
        const int steps = cut > 0 ? std::max(1, int(std::ceil(turn / ToRadians(4)))) : 0;
        for (int k = 0; k <= steps; ++k) {
            const float part = steps > 0 ? float(k) / float(steps) : 0;
            const float a = std::sin((1 - part) * turn), b = std::sin(part * turn), whole = std::sin(turn);
            // The weighted sum keeps to the circle at even angles; near a straight way its divisor
            // goes to zero, so a plain Lerp stands in.
            Put(steps == 0                ? corner
                : std::abs(whole) < 1e-3f ? middle + Lerp(from, to, part)
                                          : middle + (from * a + to * b) / whole);
        }
    }
    if (corners.size() > 1) Put(corners.back());
}

Vec3 RoundedWay::At(float distance) const {
    if (points.empty()) return {};
    if (distance <= 0) return points.front() + begins * distance;
    if (distance >= Length()) {
        const Vec3 ends = points.size() > 1 ? (points.back() - points[points.size() - 2]).Normalized() : begins;
        return points.back() + ends * (distance - Length());
    }
    while (last > 0 && far[last] > distance) --last;
    while (last + 2 < points.size() && far[last + 1] < distance) ++last;
    // Needs two points: a single one has Length() 0, so the returns above have dealt with
    // distances on both sides of it.
    return Lerp(points[last], points[last + 1], (distance - far[last]) / (far[last + 1] - far[last]));
}

}  // namespace engine
