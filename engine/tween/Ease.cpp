#include "engine/tween/Tween.h"

namespace engine {

namespace {

float Bounce(float t) {  // lands at 1
    constexpr float k = 7.5625f, d = 2.75f;
    if (t < 1 / d) return k * t * t;
    if (t < 2 / d) return t -= 1.5f / d, k * t * t + 0.75f;
    if (t < 2.5f / d) return t -= 2.25f / d, k * t * t + 0.9375f;
    return t -= 2.625f / d, k * t * t + 0.984375f;
}

/// The way in; out and in-out are its mirror images.
float In(int curve, float t) {
    switch (curve) {
        case 0: return 1 - std::cos(t * Pi / 2);
        case 1: return t * t;
        case 2: return t * t * t;
        case 3: return t * t * t * t;
        case 4: return t * t * t * t * t;
        case 5: return t <= 0 ? 0 : std::pow(2.f, 10 * (t - 1));
        case 6: return 1 - std::sqrt(std::max(0.f, 1 - t * t));
        case 7: return t * t * (2.70158f * t - 1.70158f);
        case 8: return t <= 0 ? 0 : t >= 1 ? 1 : -std::pow(2.f, 10 * (t - 1)) * std::sin((t - 1.075f) * 2 * Pi / 0.3f);
        default: return 1 - Bounce(1 - t);
    }
}

}  // namespace

float EaseAt(Ease ease, float part) {
    if (ease == Ease::Linear) return part;
    if (ease == Ease::OutQuad) return part * (2 - part);
    const int index = static_cast<int>(ease) - 1, curve = index / 3;
    switch (index % 3) {
        case 0: return In(curve, part);
        case 1: return 1 - In(curve, 1 - part);
        default: return part < 0.5f ? In(curve, part * 2) / 2 : 1 - In(curve, 2 - part * 2) / 2;
    }
}

}  // namespace engine
