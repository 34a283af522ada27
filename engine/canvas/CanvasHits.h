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
    float away = 0;  // canvas units between the point and a small button beside it
};

/// Everything on canvases that takes taps at a point of the screen, uppermost first: as drawn, and as things stand now,
/// also when they have changed since the last drawing. A button smaller than a fingertip takes taps beside it, too,
/// unless they hit something else that can be tapped.
std::vector<CanvasHit> CanvasHitsAt(Vec2 screen);

}  // namespace engine
