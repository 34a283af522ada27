#pragma once
#include "engine/shapes/Shape.h"

/// The triangles of a shape, sorted so that a ray meets few of them.
class RayTree {
public:
    explicit RayTree(const Shape& shape);

    struct Hit {
        float distance;
        int triangle;
        float b, c;  // how near it lies to the second and the third corner
    };
    std::optional<Hit> Nearest(Vec3 from, Vec3 way, float reach) const;
    /// Whether the ray came from inside.
    bool FromBehind(const Hit& hit, Vec3 way) const;
    /// Between the corners' normals, facing the way the triangle does.
    Vec3 NormalAt(const Hit& hit) const;

private:
    struct Face {
        Vec3 at, toB, toC;
        int triangle;
    };
    struct Node {
        Vec3 low, high;
        int first, count;  // faces, or with no count the first of two nodes
        int axis;          // along which these lie apart
    };
    void Split(int node, int first, int count);

    const Shape& shape;
    std::vector<Face> faces;
    std::vector<Node> nodes;
};

/// Moves every point along `down` onto the nearest triangle of `ground` there, and a little off it again. Throws when
/// there is none.
void LayOnto(Shape& mark, const Shape& ground, Vec3 down, float lift);
