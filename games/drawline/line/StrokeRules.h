#pragma once
#include "engine/base/Base.h"

// How a stroke keeps out of solid things: it slides along their edges.
namespace Proj_Quib {

constexpr float strokeGap = 0.01f;  // kept from every edge

struct Edge {
    Vec2 from, to;
};

/// Where the edge and the way from `a` to `b` cross, their ends included.
std::optional<Vec2> SegmentIntersect(Edge edge, Vec2 a, Vec2 b);

/// Where the stroke goes that was at `from`, wants to be at `to` and has to stop at `stop`: along the first edge that
/// it would cross; back to `from` where it crosses none.
Vec2 SlideAlong(const std::vector<Edge>& edges, Vec2 from, Vec2 to, Vec2 stop);

/// The nearest place just outside of the outline.
Vec2 OutOf(const std::vector<Edge>& outline, Vec2 inside);

}  // namespace Proj_Quib
