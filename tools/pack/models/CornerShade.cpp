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

/// Whether all that can be seen from there are insides.
bool LiesInside(Vec3 from, Vec3 normal, const RayTree& tree) {
    constexpr float far = 100;
    const Vec3 side = Cross(std::abs(normal.y) < 0.9f ? Vec3::Up() : Vec3::Right(), normal).Normalized(),
               ahead = Cross(normal, side);
    for (const Vec3 lean : {Vec3(), side, -side, ahead, -ahead}) {
        const Vec3 way = (normal + lean).Normalized();
        const auto hit = tree.Nearest(from, way, far);
        if (!hit || !tree.FromBehind(*hit, way)) return false;
    }
    return true;
}

/// What a point sees of the sky, or nothing where it lies inside another body.
std::optional<float> Openness(const ShapePoint& point, const RayTree& tree, const ShadeSettings& settings) {
    static const std::vector<Vec3> ways = Ways();
    const Vec3 from = point.at + point.normal * 0.012f;
    if (LiesInside(from, point.normal, tree)) return std::nullopt;
    float open = 0, all = 0;
    for (const Vec3 way : ways) {
        const float weight = way.x * point.normal.x + way.y * point.normal.y + way.z * point.normal.z;
        if (weight <= 0.05f) continue;
        float reach = settings.reach;
        if (settings.ground && way.y < -0.01f) reach = std::min(reach, std::max(from.y, 0.f) / -way.y);
        all += weight;
        if (reach <= 0.001f) continue;
        const auto hit = tree.Nearest(from, way, reach);
        open += weight * (hit ? hit->distance : reach) / settings.reach;
    }
    return all > 0 ? open / all : 1;
}

/// Hidden points take the shade of their neighbours; their own darkness would show around what hides them.
void FillHidden(Shape& shape, std::vector<bool>& hidden) {
    for (int round = 0; round < 8; ++round) {
        std::vector<std::pair<float, int>> sums(shape.points.size());
        for (const ShapeTriangle& triangle : shape.triangles)
            for (const int to : triangle.corner)
                for (const int from : triangle.corner)
                    if (hidden[size_t(to)] && !hidden[size_t(from)])
                        sums[size_t(to)].first += shape.points[size_t(from)].open, ++sums[size_t(to)].second;
        for (size_t i = 0; i < sums.size(); ++i)
            if (const auto [sum, count] = sums[i]; count > 0)
                shape.points[i].open = sum / float(count), hidden[i] = false;
    }
}

}  // namespace

void ShadeCorners(Shape& shape, const Shape& around, const ShadeSettings& settings) {
    const RayTree tree(around);
    std::map<std::array<int, 6>, std::optional<float>> known;  // faces that meet at an edge have its points twice
    std::vector<bool> hidden(shape.points.size());
    for (size_t i = 0; i < shape.points.size(); ++i) {
        ShapePoint& point = shape.points[i];
        const auto rounded = [](float value, float scale) { return int(std::lround(value * scale)); };
        const auto [seen, isNew] = known.emplace(
            std::array{rounded(point.at.x, 8192), rounded(point.at.y, 8192), rounded(point.at.z, 8192),
                       rounded(point.normal.x, 64), rounded(point.normal.y, 64), rounded(point.normal.z, 64)},
            1.f);
        if (isNew) seen->second = Openness(point, tree, settings);
        hidden[i] = !seen->second;
        point.open = 1 - point.depth * (1 - seen->second.value_or(0));
    }
    FillHidden(shape, hidden);
}
