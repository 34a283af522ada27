#pragma once
#include "engine/base/Maths.h"
#include "engine/draw/Shown.h"

namespace engine {

class Camera;

/// A mesh on the graphics card.
struct MeshData {
    bool stale = true;
    unsigned points = 0, corners = 0, arrays = 0;
    int context = 0;
    ~MeshData();
};

class MeshPainter {
public:
    /// Solid ones first, front to back by the depth buffer; then the clear ones, by sorting order and distance.
    static void Draw(const Camera& camera, const Matrix& view);
    /// All that `Draw` reads, unless a call of `Shown::Change` tells of it.
    static void SumUp(Shown::Sum& sum);
};

}  // namespace engine
