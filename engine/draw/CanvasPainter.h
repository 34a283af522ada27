#pragma once
#include "engine/draw/CanvasPicture.h"

namespace engine {

/// Draws canvases into the framebuffer that is bound.
class CanvasPainter {
public:
    /// In one list: by layer and order, then in the order given.
    static void Draw(const std::vector<CanvasPicture*>& canvases, const Matrix& view, Vec2 pixels,
                     unsigned framebuffer);
    static int batches, vertices;  // of this frame

private:
    static bool Bind(CanvasPicture& canvas);
    static void BringPoints(CanvasPicture& canvas);
};

}  // namespace engine
