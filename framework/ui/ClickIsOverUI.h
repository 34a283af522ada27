#pragma once
#include "engine/base/Maths.h"

namespace engine {
class Canvas;
}

namespace GameFramework {

/// Whether a point of the screen, in pixels, lies over something on a canvas that takes taps.
class ClickIsOverUI {
public:
    static bool IsPointerOverUIObject(Vec2 screen);
    static bool IsPointerOverUIObject(const Canvas& canvas, Vec2 screen);
};

}  // namespace GameFramework
