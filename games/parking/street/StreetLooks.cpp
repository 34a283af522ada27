#include "games/parking/street/StreetLooks.h"

#include "engine/draw/Shaders.h"

namespace Proj_Tavik {

namespace {

// From above on what lies flat, from the side on the rest; glass and tyres take no dye, so they stay clean.
const char* carPaintCode = R"(
    vec2 at = normal.y > 0.6 ? place.xz : vec2(place.x + place.z, place.y);
    vec4 drawn = PictureAt(at / size + 0.5) * finish.w;
    return Lit(vec4(tint.rgb * (1.0 - drawn.a) + drawn.rgb, tint.a));
)";

// Puddles lie where they lie in the world, so they run on over the seams between pieces of road.
const char* wetRoadCode = R"(
    vec2 at = world.xz;
    float low = sin(at.x * 1.9 + 1.7 * sin(at.y * 0.83)) + sin(at.y * 1.5 + 1.9 * sin(at.x * 0.77 + 1.0));
    float wet = smoothstep(1.32, 1.42, low), rim = smoothstep(1.1, 1.32, low) - wet;
    vec3 paint = mix(color.rgb * (1.0 - 0.12 * rim), water.rgb, wet * water.a);
    return vec4(Lit(paint, normal, 1.0, mix(0.35, 1.0, wet), 0.0), 1.0);
)";

}  // namespace

void AddStreetLooks() {
    using enum ShaderLook::For;
    Shaders::Add({"CarPaint", {{"_MainTex", std::monostate()}, {"size", 1.f}}, carPaintCode, Mesh});
    Shaders::Add(
        {"WetRoad", {{"_MainTex", std::monostate()}, {"water", Vec4{0.6f, 0.75f, 0.9f, 0.8f}}}, wetRoadCode, Mesh});
}

}  // namespace Proj_Tavik
