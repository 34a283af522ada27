#pragma once
#include "engine/shapes/Shape.h"

/// How the shade of corners and gaps is taken.
struct ShadeSettings {
    float reach = 0.6f;  // what stands further away takes no light
    bool ground = true;  // whether there is a floor at height 0
};

/// Sets `open` of all points: what they see of their surroundings before `around` or the floor stands in the way. The
/// same input gives the same shade.
void ShadeCorners(Shape& shape, const Shape& around, const ShadeSettings& settings);
