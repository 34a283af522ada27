#pragma once
#include "engine/shapes/Outline.h"
#include "engine/shapes/Shape.h"

/// Grass that lies on earth like icing: a little thicker than the edge below, and hanging over its front in drops.
/// `top` is where earth faces upward, from left to right; `front` and `back` are where it ends in depth.
Shape MakeTurf(const Outline& top, float front, float back, Color above, Color ahead);
