#pragma once
#include <array>
#include <functional>
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class Mesh;

/// The ground one can go on, seen from above (x and z): triangles, and quads where two of them make one.
struct PathFaces {
    struct Face {
        std::array<int, 4> corners{};
        int sides = 3;
        std::array<int, 4> beside{-1, -1, -1, -1};  // the face beyond the side that begins at that corner
    };
    std::vector<Vec2> points;
    std::vector<Face> faces;

    static PathFaces Of(const Mesh& mesh, const Matrix& place);
    static PathFaces OfGrid(int width, int depth, Vec2 corner, float cell,
                            const std::function<bool(int x, int z)>& free);

    Vec2 Middle(int face) const;
    /// The middle of the side that two neighbours share.
    Vec2 Crossing(int from, int to) const;

private:
    void JoinTriangles();
    void FindNeighbours();
};

}  // namespace engine
