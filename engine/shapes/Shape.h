#pragma once
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

/// A corner of a model that is being built, with what the shader wants to know of it.
struct ShapePoint {
    Vec3 at, normal;
    Color colour;
    float gloss = 0, glow = 0;
    float dye = 0;    // how much it takes of the renderer's colour
    float depth = 1;  // how much the shade of corners darkens it
    float open = 1;   // what it sees of the sky
    int second = 0;   // 1: the shape's second tone, such as the lining of a frame
    int blend = 0;    // which gradient colours it
};

struct ShapeTriangle {
    int corner[3];
    int look = 0;  // which material draws it
};

inline Vec3 Divided(Vec3 a, Vec3 b) { return {a.x / b.x, a.y / b.y, a.z / b.z}; }

/// Where a piece stands in the one it belongs to.
struct ShapePlace {
    Vec3 at;
    Quat turn;
    Vec3 scale = Vec3::One();

    Vec3 Point(Vec3 p) const { return turn * (p * scale) + at; }
    /// A level normal stays one under unequal scale.
    Vec3 Normal(Vec3 n) const { return (turn * Divided(n, scale)).Normalized(); }
};

/// Triangles that are put together, placed and painted. Which way round a triangle runs is left to `Orient`.
class Shape {
public:
    std::vector<ShapePoint> points;
    std::vector<ShapeTriangle> triangles;
    bool thin = false;  // has pieces that are seen from both sides

    int Add(Vec3 at, Vec3 normal, int second = 0);
    void Triangle(int a, int b, int c) { triangles.push_back({{a, b, c}}); }
    /// Joins rows of points that follow one another from `first`; `closed` joins each row's end to its beginning.
    void Rows(int first, int rows, int columns, bool closed);

    void Append(const Shape& other);
    Shape Placed(const ShapePlace& place) const;
    /// Normals out of the faces around each point from `first` on; larger faces weigh more.
    void MakeNormals(size_t first = 0);
    /// Drops triangles without an area and turns the others to face as their normals do.
    void Orient();
    /// The lowest and the highest corner of what it fills.
    std::pair<Vec3, Vec3> Bounds() const;
};

}  // namespace engine
