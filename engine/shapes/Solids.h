#pragma once
#include "engine/shapes/Outline.h"
#include "engine/shapes/Shape.h"

namespace engine {

// The shapes that recipes are made of. Each stands around its own origin, y up. `fine` scales the number of steps of
// all roundings. They throw when a shape has no body.

/// With rounded edges. Faces longer than `cells` are divided, where shade has to change along them.
Shape MakeBox(Vec3 size, float round, float cells, float fine);

Shape MakeBall(Vec3 size, float fine);

/// Turned around the y axis: (radius, height, rounding of that corner), from below to above; `smooth`: no corners.
Shape MakeLathe(const std::vector<Vec3>& profile, bool smooth, float fine);

/// A flat shape with thickness along z and rounded edges.
Shape MakePlate(const Outline& outline, float thick, float bevel, float fine);

/// A round rod through points, with round ends; its radius goes from one to the other. `closed` makes a ring of it.
Shape MakeTube(const std::vector<Vec3>& path, float from, float to, bool closed, float fine);

/// One above the other: height, half width, back, front, corner radius.
struct LoftSlice {
    float height, half, back, front, corner;
};
/// Smooth over all slices, closed above.
Shape MakeLoft(const std::vector<LoftSlice>& slices, float fine);

/// What stands around an opening: from z = 0, with rounded edges, back to `deep`. Its inner side is the second tone.
Shape MakeFrame(Vec2 size, float corner, Vec2 hole, float holeUp, float holeCorner, float deep, float bevel,
                float fine);

// Walls and cloth are thin; what draws them shows both sides.

/// An upright wall along a lying outline, the furthest pieces first: clear ones are drawn in that order.
enum class WallSides { All, Front, Others };
Shape MakeWall(const Outline& outline, float height, WallSides sides);

/// A pennant that hangs in folds from a pole at x = 0, as wide at its end as `tip` says (0 to 1).
Shape MakeCloth(Vec2 size, float tip, float folds);

/// Flat on y = 0, to be laid onto something: an outline that can be seen whole from its middle, z being its top ...
Shape MakeMark(const Outline& corners);
/// ... or a line with round ends.
Shape MakeStroke(const std::vector<Vec2>& path, float width, float fine);

/// Passes through all points, `each` steps from one to the next.
std::vector<Vec3> SmoothPath(const std::vector<Vec3>& points, int each, bool closed);

}  // namespace engine
