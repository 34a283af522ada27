#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

// The formulas by which things hop, land and sway.
namespace Proj_Sarn::Feel {

/// Up and down again, for a part from 0 to 1.
inline float Arc(float height, float part) { return part <= 0 || part >= 1 ? 0 : height * 4 * part * (1 - part); }
/// Swings out; `life` and `time` in seconds.
inline float Wobble(float amount, float hertz, float life, float time) {
    return time <= 0 ? 0 : amount * std::exp(-time / life) * std::sin(2 * Pi * hertz * time);
}
/// Taller and thinner, or flatter and wider below 0.
inline Vec3 Squash(float by, float size = 1) {
    const float wide = size / std::sqrt(1 + by);
    return {wide, size * (1 + by), wide};
}
/// `step` gets the seconds since the beginning.
inline Tween Play(Object* owner, float seconds, std::function<void(float)> step) {
    return Tween::Run([seconds, step = std::move(step)](float part) { step(part * seconds); }, seconds)
        .SetEase(Ease::Linear)
        .Under(owner);
}

}  // namespace Proj_Sarn::Feel
