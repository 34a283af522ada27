#pragma once
#include <array>
#include <stdexcept>
#include <string_view>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

/// What is wrong with a shape; whoever reads the recipe knows where it stands.
struct ShapeFault : std::runtime_error {
    using std::runtime_error::runtime_error;
};

/// A closed line in a plane, counter-clockwise; each point knows the way out.
struct OutlinePoint {
    Vec2 at, out;
    // Of a rounded corner: how far in its points meet, where, and where they go from there.
    float round = 1e9f;
    Vec2 core{}, onward{};

    /// Its place on the same line drawn further inside.
    Vec2 In(float by) const { return by <= round ? at - out * by : core - onward * (by - round); }
};
using Outline = std::vector<OutlinePoint>;

/// How many steps a rounding gets: enough to look smooth at its size, no more. `turn` in radians.
int ArcSteps(float radius, float turn, float fine);

/// Through corners (x, y, radius), either way round. Throws when they enclose nothing.
Outline RoundedOutline(std::vector<Vec3> corners, float fine);
/// Through many points that lie on a smooth line, counter-clockwise.
Outline SmoothOutline(const std::vector<Vec2>& points);
/// "circle", "rect", "heart", "star", "triangle", "diamond", "flower" or "drop", about as large as `size`; else none.
Outline NamedOutline(std::string_view name, Vec2 size, float round, float fine);

/// Triangles that fill it, `in` from its rim. Throws when the line crosses itself.
std::vector<std::array<int, 3>> FillOutline(const Outline& outline, float in);

}  // namespace engine
