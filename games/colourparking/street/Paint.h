#pragma once
#include "engine/scene/SceneObject.h"

namespace Proj_Pelk {

/// Colours as they are seen.
struct Paint {
    /// White for one without a row.
    static Color Of(int colour);
    /// Dyes all below the object that takes a colour; what lies below `except` keeps its own.
    static void Dye(SceneObject& object, int colour, float grey = 0, const SceneObject* except = nullptr);
};

}  // namespace Proj_Pelk
