#pragma once
#include "engine/canvas/Image.h"

namespace DrombPuzzle {

/// Bands of light on colours that the level marks, where the process has them.
struct Shimmer {
    static void Init(RawImage* picture);
    /// Shows `holder` where the current level marks that colour, and hides it otherwise.
    static void Show(RawImage* picture, SceneObject* holder, int colour);
    static bool IsOpen();
    static void AddShader();
};

}  // namespace DrombPuzzle
