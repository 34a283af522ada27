#include "engine/world/BoxShape.h"

#include <limits>

namespace engine {

namespace {
/// Boxes stand side by side on whole cells: what lies nearer than this only touches.
constexpr float touch = 1e-3f;
}  // namespace

std::optional<BoxShape> BoxShape::Make(const Matrix& place, Vec3 center, Vec3 size) {
    BoxShape box;
    box.middle = place.Point(center);
    const float sizes[3] = {size.x, size.y, size.z};
    const Vec3 units[3] = {Vec3::Right(), Vec3::Up(), Vec3::Forward()};
    float volume = 1;
    for (int i = 0; i < 3; ++i) {
        const Vec3 side = place.Direction(units[i]);
        const float length = side.Length();
        box.axes[i] = side / length;
        box.half[i] = std::abs(sizes[i]) * length / 2;
        volume *= box.half[i];
    }
    if (!(volume > 0) || !std::isfinite(volume + box.middle.x + box.middle.y + box.middle.z)) return std::nullopt;
    return box;
}

Vec3 BoxShape::Reach() const {
    Vec3 reach;
    for (int i = 0; i < 3; ++i) reach += Vec3(std::abs(axes[i].x), std::abs(axes[i].y), std::abs(axes[i].z)) * half[i];
    return reach;
}

float BoxShape::Enter(Vec3 from, Vec3 direction) const {
    const Vec3 start = from - middle;
    float in = -std::numeric_limits<float>::max(), out = std::numeric_limits<float>::max();
    for (int i = 0; i < 3; ++i) {
        const float at = Dot(start, axes[i]), way = Dot(direction, axes[i]);
        if (std::abs(way) < 1e-6f) {
            if (std::abs(at) > half[i] - touch) return -1;  // beside it, or gliding along a face
            continue;
        }
        const float side = std::copysign(half[i], way);
        in = std::max(in, (-side - at) / way);
        out = std::min(out, (side - at) / way);
    }
    // From the very face on it still comes in from outside.
    return in < out && in > -1e-5f ? std::max(in, 0.f) : -1;
}

Vec3 BoxShape::Nearest(Vec3 point) const {
    const Vec3 apart = point - middle;
    Vec3 nearest = middle;
    for (int i = 0; i < 3; ++i) nearest += axes[i] * std::clamp(Dot(apart, axes[i]), -half[i], half[i]);
    return nearest;
}

/// Two boxes are apart when some axis separates them: a face's of either, or one across an edge of each.
bool BoxShape::Overlaps(const BoxShape& other) const {
    const Vec3 apart = other.middle - middle;
    const auto separates = [&](Vec3 axis) {
        float reach = 0;
        for (int i = 0; i < 3; ++i)
            reach += half[i] * std::abs(Dot(axes[i], axis)) + other.half[i] * std::abs(Dot(other.axes[i], axis));
        return std::abs(Dot(apart, axis)) > reach - touch;
    };
    for (int i = 0; i < 3; ++i)
        if (separates(axes[i]) || separates(other.axes[i])) return false;
    for (const Vec3 one : axes)
        for (const Vec3 two : other.axes) {
            const Vec3 across = Cross(one, two);
            const float length = across.Length();
            if (length > 1e-3f && separates(across / length)) return false;
        }
    return true;
}

}  // namespace engine
