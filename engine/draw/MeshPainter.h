#pragma once
#include <vector>

#include "engine/base/Maths.h"
#include "engine/draw/Shown.h"

namespace engine {

class Camera;

/// Draws what stands in the world. Solid things first, then the clear ones by sorting order and distance; equal things
/// with the same material in one call.
class MeshPainter {
public:
    /// Finds out what these cameras show, and draws their shadow maps. Before the screen is bound: a phone that changes
    /// its target stores the picture and loads it again.
    static void Prepare(const std::vector<Camera*>& cameras);
    /// One of those cameras, into what is bound.
    static void Draw(const Camera& camera);
    /// All that `Draw` reads, unless a call of `Shown::Change` tells of it.
    static void SumUp(Shown::Sum& sum);

    struct Counts {
        int calls = 0, shadowCalls = 0, triangles = 0;
    };
    static Counts counts;  // since somebody set them to 0
};

}  // namespace engine
