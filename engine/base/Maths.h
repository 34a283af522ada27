#pragma once
#include <algorithm>
#include <cmath>
#include <cstdint>

namespace engine {

inline constexpr float Pi = 3.14159265358979f;
inline float Lerp(float from, float to, float t) { return from + (to - from) * t; }
inline float Clamp01(float t) { return std::clamp(t, 0.f, 1.f); }
inline float ToRadians(float degrees) { return degrees * (Pi / 180.f); }
inline float ToDegrees(float radians) { return radians * (180.f / Pi); }
/// 0 up to, but without, 360.
float WrapDegrees(float degrees);

struct Vec2 {
    float x = 0, y = 0;
    Vec2() = default;
    constexpr Vec2(float x, float y) : x(x), y(y) {}
    float Length() const { return std::sqrt(x * x + y * y); }
    Vec2 Normalized() const;
    friend Vec2 operator+(Vec2 a, Vec2 b) { return {a.x + b.x, a.y + b.y}; }
    friend Vec2 operator-(Vec2 a, Vec2 b) { return {a.x - b.x, a.y - b.y}; }
    friend Vec2 operator-(Vec2 a) { return {-a.x, -a.y}; }
    friend Vec2 operator*(Vec2 a, Vec2 b) { return {a.x * b.x, a.y * b.y}; }
    friend Vec2 operator*(Vec2 a, float k) { return {a.x * k, a.y * k}; }
    friend Vec2 operator*(float k, Vec2 a) { return a * k; }
    friend Vec2 operator/(Vec2 a, float k) { return {a.x / k, a.y / k}; }
    Vec2& operator+=(Vec2 b) { return *this = *this + b; }
    Vec2& operator-=(Vec2 b) { return *this = *this - b; }
    Vec2& operator*=(float k) { return *this = *this * k; }
    /// Equal within rounding: closer than 1e-5.
    friend bool operator==(Vec2 a, Vec2 b) { return (a.x - b.x) * (a.x - b.x) + (a.y - b.y) * (a.y - b.y) < 1e-10f; }
};
float Dot(Vec2 a, Vec2 b);
inline float Distance(Vec2 a, Vec2 b) { return (a - b).Length(); }

struct Vec3 {
    float x = 0, y = 0, z = 0;
    Vec3() = default;
    constexpr Vec3(float x, float y, float z = 0) : x(x), y(y), z(z) {}
    Vec3(Vec2 xy, float z = 0) : x(xy.x), y(xy.y), z(z) {}
    operator Vec2() const { return {x, y}; }
    float Length() const { return std::sqrt(x * x + y * y + z * z); }
    Vec3 Normalized() const;
    friend Vec3 operator+(Vec3 a, Vec3 b) { return {a.x + b.x, a.y + b.y, a.z + b.z}; }
    friend Vec3 operator-(Vec3 a, Vec3 b) { return {a.x - b.x, a.y - b.y, a.z - b.z}; }
    friend Vec3 operator-(Vec3 a) { return {-a.x, -a.y, -a.z}; }
    friend Vec3 operator*(Vec3 a, Vec3 b) { return {a.x * b.x, a.y * b.y, a.z * b.z}; }
    friend Vec3 operator*(Vec3 a, float k) { return {a.x * k, a.y * k, a.z * k}; }
    friend Vec3 operator*(float k, Vec3 a) { return a * k; }
    friend Vec3 operator/(Vec3 a, float k) { return {a.x / k, a.y / k, a.z / k}; }
    Vec3& operator+=(Vec3 b) { return *this = *this + b; }
    Vec3& operator-=(Vec3 b) { return *this = *this - b; }
    Vec3& operator*=(float k) { return *this = *this * k; }
    friend bool operator==(Vec3 a, Vec3 b) {
        const Vec3 d = a - b;
        return d.x * d.x + d.y * d.y + d.z * d.z < 1e-10f;
    }
    static constexpr Vec3 One() { return {1, 1, 1}; }
    static constexpr Vec3 Up() { return {0, 1, 0}; }
    static constexpr Vec3 Forward() { return {0, 0, 1}; }
    static constexpr Vec3 Right() { return {1, 0, 0}; }
};
float Dot(Vec3 a, Vec3 b);
Vec3 Cross(Vec3 a, Vec3 b);
inline float Distance(Vec3 a, Vec3 b) { return (a - b).Length(); }
inline Vec2 Lerp(Vec2 from, Vec2 to, float t) { return from + (to - from) * t; }
inline Vec3 Lerp(Vec3 from, Vec3 to, float t) { return from + (to - from) * t; }

struct Vec4 {
    float x = 0, y = 0, z = 0, w = 0;
    friend bool operator==(const Vec4&, const Vec4&) = default;
};

/// A rotation. Left-handed space, y up, z forward; angles in degrees as yaw (y), pitch (x), roll (z).
struct Quat {
    float x = 0, y = 0, z = 0, w = 1;
    static Quat Euler(Vec3 degrees);
    static Quat Euler(float x, float y, float z) { return Euler(Vec3(x, y, z)); }
    static Quat AngleAxis(float degrees, Vec3 axis);
    static Quat LookRotation(Vec3 forward, Vec3 up = Vec3::Up());
    /// Each angle from 0 up to 360.
    Vec3 EulerAngles() const;
    Quat Inverse() const { return {-x, -y, -z, w}; }
    friend Quat operator*(Quat a, Quat b);
    friend Vec3 operator*(Quat rotation, Vec3 point);
};
/// The short way round.
Quat Slerp(Quat from, Quat to, float t);
float AngleBetween(Quat a, Quat b);

/// Channels from 0 to 1, not premultiplied.
struct Color {
    float r = 1, g = 1, b = 1, a = 1;
    Color() = default;
    constexpr Color(float r, float g, float b, float a = 1) : r(r), g(g), b(b), a(a) {}
    /// 0xRRGGBB.
    static constexpr Color Hex(uint32_t rgb, float alpha = 1) {
        return {((rgb >> 16) & 255) / 255.f, ((rgb >> 8) & 255) / 255.f, (rgb & 255) / 255.f, alpha};
    }
    static constexpr Color White() { return {1, 1, 1, 1}; }
    static constexpr Color Black() { return {0, 0, 0, 1}; }
    static constexpr Color Clear() { return {0, 0, 0, 0}; }
    Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }
    friend Color operator*(Color a, Color b) { return {a.r * b.r, a.g * b.g, a.b * b.b, a.a * b.a}; }
    friend bool operator==(const Color&, const Color&) = default;
};
inline Color Lerp(Color from, Color to, float t) {
    return {Lerp(from.r, to.r, t), Lerp(from.g, to.g, t), Lerp(from.b, to.b, t), Lerp(from.a, to.a, t)};
}

/// From its lower left corner upward.
struct Rect {
    float x = 0, y = 0, width = 0, height = 0;
    float Right() const { return x + width; }
    float Top() const { return y + height; }
    Vec2 Center() const { return {x + width / 2, y + height / 2}; }
    Vec2 Size() const { return {width, height}; }
    bool Contains(Vec2 p) const { return p.x >= x && p.x < Right() && p.y >= y && p.y < Top(); }
    bool Overlaps(const Rect& o) const { return o.x < Right() && o.Right() > x && o.y < Top() && o.Top() > y; }
    Rect Clipped(const Rect& to) const;
    friend bool operator==(const Rect&, const Rect&) = default;
};

/// Column vectors: `m * point`. m[column][row], as the graphics card wants it.
struct Matrix {
    float m[4][4] = {{1, 0, 0, 0}, {0, 1, 0, 0}, {0, 0, 1, 0}, {0, 0, 0, 1}};
    static Matrix Place(Vec3 position, Quat rotation, Vec3 scale);
    static Matrix Orthographic(float left, float right, float bottom, float top, float near, float far);
    static Matrix Perspective(float verticalFov, float aspect, float near, float far);
    /// A matrix with a scale of 0 has none; the answer is then all zeros, never NaN.
    Matrix Inverse() const;
    Vec3 Point(Vec3 p) const;      // with translation
    Vec3 Direction(Vec3 d) const;  // without
    Vec3 Project(Vec3 p) const;    // divided by w
    friend Matrix operator*(const Matrix& a, const Matrix& b);
};

}  // namespace engine
