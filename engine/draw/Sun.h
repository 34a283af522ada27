#pragma once
#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace engine {

/// The light of a scene, and how its picture is graded. Colours of light are amounts of red, green and blue in linear
/// light and may exceed 1; those of the sky and from below are mixed by which way a face looks.
///
/// The one that was switched on last lights everything; a camera may name another (`Camera::sun`).
class Sun : public Component {
public:
    Vec3 travels{0.6f, -1, 0.3f};  // which way its light goes, in the object's own axes
    Vec3 light{0.96f, 0.89f, 0.66f}, sky{0.38f, 0.39f, 0.53f}, ground{0.33f, 0.28f, 0.31f};
    float wrap = 0;                     // how far it reaches round edges: 0 to 1
    Vec3 corners{0.18f, 0.13f, 0.28f};  // what is left of the sky's light in closed corners
    float cornerSun = 0;                // how much of the sun such corners lose, too
    float deepen = 0;                   // more colour in the shade: 0 to 1

    float shine = 0.6f, shineWidth = 0.16f;  // the sun's highlight on gloss; wide ones make toys
    float mirror = 0.6f;                     // the sky on gloss, at faces seen flatly
    float glow = 1;                          // how strongly glowing corners glow
    float rim = 0;                           // darkens outlines a little

    // Cast shadows: one depth map, fitted to what casts and is seen.
    bool shadows = true;
    int shadowMap = 1024;          // its side at most, in points
    float shadowSoftness = 0.04f;  // how far their edges are blurred, in world units
    float shadowLift = 0.035f;     // along the normal, in world units: keeps a surface from shading itself

    // A lamp that lights a box of the scene, such as the inside of a fridge.
    Vec3 lamp, lampMiddle, lampSize;
    Vec3 lampFade{0.1f, 0.1f, 1};  // how far inside the box's sides it is full
    float lampLiftsShade = 0.4f;   // how much of the cast shadows it takes away

    // The picture
    float shoulder = 0.8f;  // linear brightness above which light is compressed instead of cut off
    float saturation = 1;
    float vignette = 0;                        // darkens the corners
    float warmth = 0;                          // warmer at the upper left, cooler at the lower right
    Vec4 contact{0.16f, 0.12f, 0.34f, 0.55f};  // colour and strength of the soft shade under things
    FIELDS(travels, light, sky, ground, wrap, corners, cornerSun, deepen, shine, shineWidth, mirror, glow, rim, shadows,
           shadowMap, shadowSoftness, shadowLift, lamp, lampMiddle, lampSize, lampFade, lampLiftsShade, shoulder,
           saturation, vignette, warmth, contact)

    void OnEnabled() override;
    void OnDisabled() override;
    /// Null where a scene has none; it is then lit by the values above.
    static const Sun* Current();
    /// Which way the light goes in the world, one unit long.
    Vec3 Direction() const;
};

}  // namespace engine
