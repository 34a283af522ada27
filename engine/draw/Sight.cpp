#include "engine/draw/Sight.h"

#include "engine/draw/WorldPieces.h"

namespace engine {

Ball Ball::Around(const WorldPlace& place, const Mesh::Box& box) {
    const Vec4* rows = place.rows;
    const auto at = [&](const Vec4& r) { return r.x * box.middle.x + r.y * box.middle.y + r.z * box.middle.z + r.w; };
    const auto square = [&](float Vec4::*axis) {
        return rows[0].*axis * rows[0].*axis + rows[1].*axis * rows[1].*axis + rows[2].*axis * rows[2].*axis;
    };
    const float scale = std::sqrt(std::max({square(&Vec4::x), square(&Vec4::y), square(&Vec4::z)}));
    return {{at(rows[0]), at(rows[1]), at(rows[2])}, box.half.Length() * scale};
}

Sight::Sight(const Matrix& toScreen) {
    const auto& m = toScreen.m;
    for (int i = 0; i < 6; ++i) {
        const int row = i / 2;
        const float sign = i % 2 ? -1.f : 1.f;
        const auto part = [&](int column) { return m[column][3] + sign * m[column][row]; };
        const float length = std::max(Vec3(part(0), part(1), part(2)).Length(), 1e-9f);
        sides[i] = {part(0) / length, part(1) / length, part(2) / length, part(3) / length};
    }
}

bool Sight::Sees(const Ball& ball, Vec3 way) const {
    return std::all_of(std::begin(sides), std::end(sides), [&](const Vec4& side) {
        const auto inside = [&](Vec3 at) { return at.x * side.x + at.y * side.y + at.z * side.z + side.w; };
        return std::max(inside(ball.middle), inside(ball.middle + way)) > -ball.radius;
    });
}

}  // namespace engine
