#pragma once
#include "engine/base/Maths.h"

namespace engine {

class Camera;
class Sun;

/// What all meshes that a camera shows have in common, laid out as their shaders read it.
struct SceneLight {
    Matrix toScreen, toShadow;                  // the latter into the shadow map's picture, 0 to 1
    Vec4 eye;                                   // its place and 1; for an orthographic camera the way towards it and 0
    Vec4 sunWay;                                // w: wrap
    Vec4 sunLight;                              // w: cornerSun
    Vec4 skyLight;                              // w: deepen
    Vec4 groundLight;                           // w: glow
    Vec4 corners;                               // w: rim
    Vec4 gloss;                                 // shine, shineWidth, mirror
    Vec4 lamp, lampMiddle, lampHalf, lampFade;  // w: lampLiftsShade
    Vec4 picture;                               // shoulder, saturation, vignette, warmth
    Vec4 shadow;  // size of a point of its map, how many there are, lift, 1 where there is one
    Vec4 contact;
    Vec4 frame;  // pixels, seconds

    static SceneLight Of(const Camera& camera, const Sun& sun);
    /// The same in GLSL, for each mesh shader.
    static const char* block;
    static constexpr unsigned binding = 0;
};

}  // namespace engine
