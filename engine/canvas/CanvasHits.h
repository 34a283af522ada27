#pragma once
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

class Camera;
class SceneObject;

struct CanvasHit {
    SceneObject* object = nullptr;
    Camera* camera = nullptr;  // of its canvas; null for the screen itself
    int layer = 0, order = 0;
};

/// Everything on canvases that takes taps at a point of the screen, uppermost first: as drawn, and as things stand now,
/// also when they have changed since the last drawing.
std::vector<CanvasHit> CanvasHitsAt(Vec2 screen);

}  // namespace engine
