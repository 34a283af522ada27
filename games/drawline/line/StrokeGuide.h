#pragma once
#include "engine/physics/Physics2D.h"
#include "games/drawline/line/StrokeRules.h"

namespace Proj_Quib {

/// Leads a stroke through the obstacles of the level: shapes on the layers of the mask, areas included.
class StrokeGuide {
public:
    int obstacleMask = 1;

    /// The point to record for a finger at `to`, after one at `from`.
    Vec2 Slide(Vec2 from, Vec2 to);
    /// The nearest free place, for a stroke that begins inside of something.
    Vec2 Free(Vec2 at);
    bool Blocked(Vec2 at) const { return Physics2D::Touching(at, 0, obstacleMask) != nullptr; }

private:
    /// A box has its upright bounds, a triangle its sides; nothing slides along other shapes.
    const std::vector<Edge>& EdgesOf(const Shape2D& shape);
    OrderedMap<uint64_t, std::pair<uint32_t, std::vector<Edge>>> obstacleEdges;  // as long as the shape stands still
};

}  // namespace Proj_Quib
