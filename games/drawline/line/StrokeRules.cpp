#include "games/drawline/line/StrokeRules.h"

namespace Proj_Quib {

namespace {

float Turn(Vec2 a, Vec2 b) { return a.x * b.y - a.y * b.x; }

}  // namespace

std::optional<Vec2> SegmentIntersect(Edge edge, Vec2 a, Vec2 b) {
    const Vec2 along = edge.to - edge.from, way = b - a, between = a - edge.from;
    const float d = Turn(along, way);
    if (std::abs(d) < 1e-9f) return std::nullopt;
    const float onEdge = Turn(between, way) / d, onWay = Turn(between, along) / d;
    if (onEdge < 0 || onEdge > 1 || onWay < 0 || onWay > 1) return std::nullopt;
    return edge.from + along * onEdge;
}

Vec2 SlideAlong(const std::vector<Edge>& edges, Vec2 from, Vec2 to, Vec2 stop) {
    Vec2 best = from;
    float nearest = std::numeric_limits<float>::max();
    for (const Edge& edge : edges) {
        const auto crossing = SegmentIntersect(edge, from, to);
        if (!crossing || Distance(from, *crossing) >= nearest) continue;
        nearest = Distance(from, *crossing);
        const Vec2 low{std::min(edge.from.x, edge.to.x) - strokeGap, std::min(edge.from.y, edge.to.y) - strokeGap};
        const Vec2 high{std::max(edge.from.x, edge.to.x) + strokeGap, std::max(edge.from.y, edge.to.y) + strokeGap};
        if (std::abs(edge.from.x - edge.to.x) < 0.01f) {
            best = {stop.x, std::clamp(to.y, low.y, high.y)};
        } else {
            const float slope = (edge.to.y - edge.from.y) / (edge.to.x - edge.from.x);
            best = {std::clamp(to.x, low.x, high.x), std::clamp(stop.y + (to.x - stop.x) * slope, low.y, high.y)};
        }
    }
    return best;
}

Vec2 OutOf(const std::vector<Edge>& outline, Vec2 inside) {
    Vec2 best = inside;
    float nearest = std::numeric_limits<float>::max();
    for (const Edge& edge : outline) {
        const Vec2 along = edge.to - edge.from;
        const float part = Clamp01(Dot(inside - edge.from, along) / std::max(Dot(along, along), 1e-9f));
        const Vec2 on = edge.from + along * part;
        const float distance = Distance(on, inside);
        if (distance >= nearest) continue;
        nearest = distance;
        best = on + (distance > 1e-5f ? (on - inside) / distance : Vec2(0, 1)) * strokeGap;
    }
    return best;
}

}  // namespace Proj_Quib
