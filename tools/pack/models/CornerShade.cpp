#include "tools/pack/models/CornerShade.h"

#include "tools/pack/models/RayTree.h"

namespace {

/// Evenly over a ball. All points use the same ones, so that flat faces come out even.
std::vector<Vec3> Ways() {
    constexpr int count = 72;
    std::vector<Vec3> ways;
    for (int i = 0; i < count; ++i) {
        const float y = 1 - (2 * float(i) + 1) / count, turn = float(i) * 2.399963f, out = std::sqrt(1 - y * y);
        ways.push_back({out * std::cos(turn), y, out * std::sin(turn)});
    }
    return ways;
}

}  // namespace

void ShadeCorners(Shape& shape, const Shape& around, const ShadeSettings& settings) {
    static const std::vector<Vec3> ways = Ways();
    const RayTree tree(around);
    std::map<std::array<int, 6>, float> known;  // faces that meet at an edge have its points twice
    for (ShapePoint& point : shape.points) {
        const auto rounded = [](float value, float scale) { return int(std::lround(value * scale)); };
        const auto [seen, isNew] = known.emplace(std::array{rounded(point.at.x, 8192), rounded(point.at.y, 8192), rounded(point.at.z, 8192),
                                                            rounded(point.normal.x, 64), rounded(point.normal.y, 64), rounded(point.normal.z, 64)}, 1.f);
        if (isNew) {
            const Vec3 from = point.at + point.normal * 0.012f;
            float open = 0, all = 0;
            for (const Vec3 way : ways) {
                const float weight = Dot(way, point.normal);
                if (weight <= 0.05f) continue;
                float reach = settings.reach;
                if (settings.ground && way.y < -0.01f) reach = std::min(reach, std::max(from.y, 0.f) / -way.y);
                all += weight;
                if (reach > 0.001f) open += weight * tree.Free(from, way, reach) / settings.reach;
            }
            seen->second = all > 0 ? open / all : 1;
        }
        point.open = 1 - point.depth * (1 - seen->second);
    }
}
