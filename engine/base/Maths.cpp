#include "engine/base/Maths.h"

namespace engine {

float WrapDegrees(float degrees) {
    const float wrapped = degrees - std::floor(degrees / 360.f) * 360.f;
    return wrapped >= 360.f ? 0.f : wrapped;
}

Vec2 Vec2::Normalized() const {
    const float length = Length();
    return length > 1e-5f ? *this / length : Vec2();
}
Vec3 Vec3::Normalized() const {
    const float length = Length();
    return length > 1e-5f ? *this / length : Vec3();
}
float Dot(Vec2 a, Vec2 b) { return a.x * b.x + a.y * b.y; }
float Dot(Vec3 a, Vec3 b) { return a.x * b.x + a.y * b.y + a.z * b.z; }
Vec3 Cross(Vec3 a, Vec3 b) { return {a.y * b.z - a.z * b.y, a.z * b.x - a.x * b.z, a.x * b.y - a.y * b.x}; }

Quat Quat::AngleAxis(float degrees, Vec3 axis) {
    const Vec3 unit = axis.Normalized() * std::sin(ToRadians(degrees) / 2);
    return {unit.x, unit.y, unit.z, std::cos(ToRadians(degrees) / 2)};
}

Quat operator*(Quat a, Quat b) {
    return {a.w * b.x + a.x * b.w + a.y * b.z - a.z * b.y, a.w * b.y + a.y * b.w + a.z * b.x - a.x * b.z,
            a.w * b.z + a.z * b.w + a.x * b.y - a.y * b.x, a.w * b.w - a.x * b.x - a.y * b.y - a.z * b.z};
}

Vec3 operator*(Quat rotation, Vec3 point) {
    const Vec3 q{rotation.x, rotation.y, rotation.z};
    const Vec3 t = Cross(q, point) * 2;
    return point + t * rotation.w + Cross(q, t);
}

Quat Quat::Euler(Vec3 degrees) {
    return AngleAxis(degrees.y, Vec3::Up()) * AngleAxis(degrees.x, Vec3::Right()) *
           AngleAxis(degrees.z, Vec3::Forward());
}

Vec3 Quat::EulerAngles() const {
    const float sinPitch = std::clamp(2 * (w * x - y * z), -1.f, 1.f);
    Vec3 angles;
    if (std::abs(sinPitch) > 0.99999f) {  // looking straight up or down: yaw and roll are one turn
        angles = {std::copysign(90.f, sinPitch), ToDegrees(2 * std::atan2(y, w)), 0};
    } else {
        angles = {ToDegrees(std::asin(sinPitch)), ToDegrees(std::atan2(2 * (x * z + w * y), 1 - 2 * (x * x + y * y))),
                  ToDegrees(std::atan2(2 * (x * y + w * z), 1 - 2 * (x * x + z * z)))};
    }
    // Rounding must not turn 0 into 359.99999.
    auto wrap = [](float angle) { return std::abs(angle) < 1e-4f ? 0.f : WrapDegrees(angle); };
    return {wrap(angles.x), wrap(angles.y), wrap(angles.z)};
}

Quat Quat::LookRotation(Vec3 forward, Vec3 up) {
    const Vec3 z = forward.Normalized();
    if (z == Vec3()) return {};
    Vec3 x = Cross(up, z).Normalized();
    if (x == Vec3()) x = Cross(std::abs(z.y) > 0.9f ? Vec3::Forward() * -z.y : Vec3::Up(), z).Normalized();
    const Vec3 y = Cross(z, x);
    const float trace = x.x + y.y + z.z;
    if (trace > 0) {
        const float s = std::sqrt(trace + 1) * 2;
        return {(y.z - z.y) / s, (z.x - x.z) / s, (x.y - y.x) / s, s / 4};
    }
    if (x.x > y.y && x.x > z.z) {
        const float s = std::sqrt(1 + x.x - y.y - z.z) * 2;
        return {s / 4, (x.y + y.x) / s, (z.x + x.z) / s, (y.z - z.y) / s};
    }
    if (y.y > z.z) {
        const float s = std::sqrt(1 + y.y - x.x - z.z) * 2;
        return {(x.y + y.x) / s, s / 4, (y.z + z.y) / s, (z.x - x.z) / s};
    }
    const float s = std::sqrt(1 + z.z - x.x - y.y) * 2;
    return {(z.x + x.z) / s, (y.z + z.y) / s, s / 4, (x.y - y.x) / s};
}

Quat Slerp(Quat from, Quat to, float t) {
    float cosine = from.x * to.x + from.y * to.y + from.z * to.z + from.w * to.w;
    if (cosine < 0) to = {-to.x, -to.y, -to.z, -to.w}, cosine = -cosine;
    float a = 1 - t, b = t;
    if (cosine < 0.9995f) {
        const float angle = std::acos(cosine), sine = std::sin(angle);
        a = std::sin((1 - t) * angle) / sine, b = std::sin(t * angle) / sine;
    }
    const Quat mixed{from.x * a + to.x * b, from.y * a + to.y * b, from.z * a + to.z * b, from.w * a + to.w * b};
    const float length = std::sqrt(mixed.x * mixed.x + mixed.y * mixed.y + mixed.z * mixed.z + mixed.w * mixed.w);
    return {mixed.x / length, mixed.y / length, mixed.z / length, mixed.w / length};
}

float AngleBetween(Quat a, Quat b) {
    const float cosine = std::min(1.f, std::abs(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w));
    return ToDegrees(2 * std::acos(cosine));
}

Rect Rect::Clipped(const Rect& to) const {
    const float left = std::max(x, to.x), bottom = std::max(y, to.y);
    return {left, bottom, std::max(0.f, std::min(Right(), to.Right()) - left),
            std::max(0.f, std::min(Top(), to.Top()) - bottom)};
}

Matrix Matrix::Place(Vec3 position, Quat rotation, Vec3 scale) {
    const Vec3 x = rotation * Vec3(scale.x, 0, 0), y = rotation * Vec3(0, scale.y, 0),
               z = rotation * Vec3(0, 0, scale.z);
    Matrix r;
    const Vec3 columns[4] = {x, y, z, position};
    for (int c = 0; c < 4; ++c) r.m[c][0] = columns[c].x, r.m[c][1] = columns[c].y, r.m[c][2] = columns[c].z;
    return r;
}

Matrix Matrix::Orthographic(float left, float right, float bottom, float top, float near, float far) {
    Matrix r;
    r.m[0][0] = 2 / (right - left), r.m[1][1] = 2 / (top - bottom), r.m[2][2] = 2 / (far - near);
    r.m[3][0] = -(right + left) / (right - left);
    r.m[3][1] = -(top + bottom) / (top - bottom);
    r.m[3][2] = -(far + near) / (far - near);
    return r;
}

Matrix Matrix::Perspective(float verticalFov, float aspect, float near, float far) {
    const float f = 1 / std::tan(ToRadians(verticalFov) / 2);
    Matrix r;
    r.m[0][0] = f / aspect, r.m[1][1] = f;
    r.m[2][2] = (far + near) / (far - near), r.m[2][3] = 1;
    r.m[3][2] = -2 * far * near / (far - near), r.m[3][3] = 0;
    return r;
}

Matrix operator*(const Matrix& a, const Matrix& b) {
    Matrix r;
    for (int c = 0; c < 4; ++c)
        for (int row = 0; row < 4; ++row)
            r.m[c][row] =
                a.m[0][row] * b.m[c][0] + a.m[1][row] * b.m[c][1] + a.m[2][row] * b.m[c][2] + a.m[3][row] * b.m[c][3];
    return r;
}

Matrix Matrix::Inverse() const {
    // Gauss-Jordan with row pivots.
    double work[4][8];
    for (int row = 0; row < 4; ++row)
        for (int c = 0; c < 4; ++c) work[row][c] = m[c][row], work[row][c + 4] = row == c;
    Matrix result;
    for (int c = 0; c < 4; ++c) {
        int pivot = c;
        for (int row = c + 1; row < 4; ++row)
            if (std::abs(work[row][c]) > std::abs(work[pivot][c])) pivot = row;
        if (std::abs(work[pivot][c]) < 1e-20) {
            for (auto& column : result.m) std::fill(column, column + 4, 0.f);
            return result;
        }
        std::swap(work[c], work[pivot]);
        const double factor = 1 / work[c][c];
        for (double& cell : work[c]) cell *= factor;
        for (int row = 0; row < 4; ++row) {
            if (row == c) continue;
            const double times = work[row][c];
            for (int k = 0; k < 8; ++k) work[row][k] -= times * work[c][k];
        }
    }
    for (int row = 0; row < 4; ++row)
        for (int c = 0; c < 4; ++c) result.m[c][row] = static_cast<float>(work[row][c + 4]);
    return result;
}

Vec3 Matrix::Point(Vec3 p) const { return Direction(p) + Vec3(m[3][0], m[3][1], m[3][2]); }
Vec3 Matrix::Direction(Vec3 d) const {
    return {m[0][0] * d.x + m[1][0] * d.y + m[2][0] * d.z, m[0][1] * d.x + m[1][1] * d.y + m[2][1] * d.z,
            m[0][2] * d.x + m[1][2] * d.y + m[2][2] * d.z};
}
Vec3 Matrix::Project(Vec3 p) const {
    const float w = m[0][3] * p.x + m[1][3] * p.y + m[2][3] * p.z + m[3][3];
    return Point(p) / (std::abs(w) < 1e-12f ? 1e-12f : w);
}

}  // namespace engine
