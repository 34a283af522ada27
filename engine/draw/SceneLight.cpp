#include "engine/draw/SceneLight.h"

#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"

namespace engine {

const char* SceneLight::block = R"(
layout(std140) uniform SceneLight {
    mat4 toScreen, toShadow;
    vec4 eyeAt, sunWay, sunLight, skyLight, groundLight, cornerLight, glossLight;
    vec4 lampLight, lampMiddle, lampHalf, lampFade;
    vec4 gradePicture, shadowReads, contactShade, frameSize;
};
#define time frameSize.z
)";

SceneLight SceneLight::Of(const Camera& camera, const Sun& sun) {
    const auto with = [](Vec3 v, float w) { return Vec4{v.x, v.y, v.z, w}; };
    SceneLight light;
    light.toScreen = camera.Projection() * camera.View();
    light.eye = camera.orthographic ? with(-camera.Owner()->Forward(), 0) : with(camera.Owner()->Position(), 1);
    light.sunWay = with(sun.Direction(), sun.wrap);
    light.sunLight = with(sun.light, sun.cornerSun);
    light.skyLight = with(sun.sky, sun.deepen);
    light.groundLight = with(sun.ground, sun.glow);
    light.corners = with(sun.corners, sun.rim);
    light.gloss = {sun.shine, std::max(sun.shineWidth, 0.001f), sun.mirror, 0};
    light.lamp = with(sun.lamp, sun.lampLiftsShade);
    light.lampMiddle = with(sun.lampMiddle, 0);
    light.lampHalf = with(sun.lampSize / 2, 0);
    light.lampFade = with(sun.lampFade + Vec3(0.001f, 0.001f, 0.001f), 0);
    light.picture = {std::clamp(sun.shoulder, 0.f, 0.99f), sun.saturation, sun.vignette, sun.warmth};
    light.shadow = {0, 0, sun.shadowLift, 0};
    light.contact = sun.contact;
    const Vec2 pixels = camera.PixelSize();
    light.frame = {pixels.x, pixels.y, static_cast<float>(std::fmod(Clock::I().time, 3600)), 0};
    return light;
}

}  // namespace engine
