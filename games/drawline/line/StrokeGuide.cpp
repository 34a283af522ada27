#include "games/drawline/line/StrokeGuide.h"

#include "engine/physics/Shapes2D.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Quib {

namespace {

std::vector<Edge> MakeEdges(const Shape2D& shape) {
    std::vector<Vec2> corners;
    if (dynamic_cast<const BoxShape2D*>(&shape)) {
        const Rect box = shape.Bounds();
        corners = {{box.x, box.y}, {box.x, box.Top()}, {box.Right(), box.Top()}, {box.Right(), box.y}};
    } else if (auto* polygon = dynamic_cast<const PolygonShape2D*>(&shape); polygon && polygon->points.size() == 3) {
        for (Vec2 point : polygon->points) corners.emplace_back(shape.Owner()->ToWorld(Vec3(point + polygon->offset)));
    }
    std::vector<Edge> edges;
    for (size_t i = 0; i < corners.size(); ++i) edges.push_back({corners[i], corners[(i + 1) % corners.size()]});
    return edges;
}

}  // namespace

const std::vector<Edge>& StrokeGuide::EdgesOf(const Shape2D& shape) {
    auto& known = obstacleEdges[shape.Id()];
    if (known.first != shape.Owner()->Version()) known = {shape.Owner()->Version(), MakeEdges(shape)};
    return known.second;
}

Vec2 StrokeGuide::Free(Vec2 at) {
    for (int tries = 0; tries < 4; ++tries) {
        const Shape2D* around = Physics2D::Touching(at, 0, obstacleMask);
        if (!around || EdgesOf(*around).empty()) break;
        at = OutOf(EdgesOf(*around), at);
    }
    return at;
}

Vec2 StrokeGuide::Slide(Vec2 from, Vec2 to) {
    from = Free(from);
    const Hit2D hit = Physics2D::RayTo(from, to, obstacleMask);
    if (!hit) return to;
    // Beside the edge and not before it, or the next sample would begin on it and stick.
    const Vec2 stop = hit.point + hit.normal * strokeGap;
    const Vec2 along = SlideAlong(EdgesOf(*hit.shape), from, to, stop);
    const Hit2D next = Physics2D::RayTo(stop, along, obstacleMask);
    return next ? stop + (along - stop).Normalized() * std::max(next.distance - strokeGap, 0.f) : along;
}

}  // namespace Proj_Quib
