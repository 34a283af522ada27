#include "common/wheel/WedgeShape.h"

using namespace engine;

namespace CommonGameModule {

/// A fan of narrow triangles, each with its part of the picture.
void WedgeShape::Modify(CanvasMesh& mesh) {
    constexpr int Corners = 6;
    if (slots == Drawn || slots < 1 || mesh.size() != Corners) return;
    const CanvasVertex low = mesh[0], high = mesh[2];  // lower left, upper right
    const Vec2 from(low.position.x, low.position.y), size(high.position.x - from.x, high.position.y - from.y);
    const auto at = [&](Vec2 place) {
        CanvasVertex corner = low;
        corner.position = {place.x, place.y, low.position.z};
        return corner;
    };
    const auto bent = [&](float part) {  // -0.5 to 0.5, from edge to edge
        const auto way = [&](int count) {
            const float angle = 2 * Pi * part / float(count);
            return Vec2(std::sin(angle), std::cos(angle)) * size.y;
        };
        const Vec2 tip(from.x + size.x / 2, from.y), inPicture = way(Drawn);
        CanvasVertex corner = at(tip + way(slots));
        corner.uv = low.uv + (high.uv - low.uv) * Vec2(0.5f + inPicture.x / size.x, inPicture.y / size.y);
        return corner;
    };
    CanvasVertex tip = at({from.x + size.x / 2, from.y});
    tip.uv = {(low.uv.x + high.uv.x) / 2, low.uv.y};
    mesh.clear();
    const int steps = std::max(4, 96 / slots);
    for (int i = 0; i < steps; ++i)
        for (const CanvasVertex& corner :
             {tip, bent(float(i) / float(steps) - 0.5f), bent(float(i + 1) / float(steps) - 0.5f)})
            mesh.push_back(corner);
}

}  // namespace CommonGameModule
