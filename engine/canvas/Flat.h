#pragma once
#include <optional>

#include "engine/base/Maths.h"
#include "engine/scene/SceneObject.h"

namespace engine {

/// From an object's local units to those of the root canvas; depth plays no part there.
struct Flat {
    float xx, xy, yx, yy, x, y;

    Flat(const Matrix& toRoot, const Matrix& toWorld) {
        const auto row = [&](int r, const float* column) {
            return toRoot.m[0][r] * column[0] + toRoot.m[1][r] * column[1] + toRoot.m[2][r] * column[2];
        };
        xx = row(0, toWorld.m[0]), xy = row(1, toWorld.m[0]);
        yx = row(0, toWorld.m[1]), yy = row(1, toWorld.m[1]);
        x = row(0, toWorld.m[3]) + toRoot.m[3][0], y = row(1, toWorld.m[3]) + toRoot.m[3][1];
    }
    Vec2 operator*(Vec2 p) const { return {xx * p.x + yx * p.y + x, xy * p.x + yy * p.y + y}; }
    /// Scaled to 0, or seen from its edge.
    bool ShowsNothing() const { return std::abs(xx * yy - xy * yx) < 1e-12f; }
    /// The local point; none where the object has no width or height.
    std::optional<Vec2> Back(Vec2 p) const {
        const float area = xx * yy - xy * yx;
        if (ShowsNothing()) return std::nullopt;
        p = p - Vec2(x, y);
        return Vec2((p.x * yy - p.y * yx) / area, (p.y * xx - p.x * xy) / area);
    }
    Rect Around(const Rect& area) const {
        Vec2 low(1e30f, 1e30f), high(-1e30f, -1e30f);
        for (const Vec2 corner : {Vec2(area.x, area.y), Vec2(area.Right(), area.y), Vec2(area.x, area.Top()),
                                  Vec2(area.Right(), area.Top())}) {
            const Vec2 at = *this * corner;
            low = {std::min(low.x, at.x), std::min(low.y, at.y)};
            high = {std::max(high.x, at.x), std::max(high.y, at.y)};
        }
        return {low.x, low.y, high.x - low.x, high.y - low.y};
    }
};

inline Rect Padded(const SceneObject& object, const Vec4& padding) {
    const Rect area = object.Area();
    return {area.x + padding.x, area.y + padding.y, std::max(0.f, area.width - padding.x - padding.z),
            std::max(0.f, area.height - padding.y - padding.w)};
}

}  // namespace engine
