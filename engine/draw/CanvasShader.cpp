#include "engine/draw/CanvasShader.h"

#include "engine/draw/Gpu.h"

namespace engine {

namespace {

const char* canvasVertex = R"(#version 300 es
precision highp float;
layout(location=0) in vec2 at;
layout(location=1) in vec4 color;
layout(location=2) in vec2 uvIn;
layout(location=3) in vec2 uv1In;
layout(location=4) in vec2 uv2In;
layout(location=5) in uvec4 kindIn;
uniform mat4 toScreen, toWorld;
uniform float flatDepth;
out vec4 tint; out vec2 uv, uv1, uv2, place, world; flat out uvec4 kind;
void main() {
    tint = vec4(color.rgb * color.a, color.a);
    uv = uvIn; uv1 = uv1In; uv2 = uv2In; place = at; kind = kindIn;
    world = (toWorld * vec4(at, 0.0, 1.0)).xy;
    gl_Position = toScreen * vec4(at, 0.0, 1.0);
    gl_Position.z *= flatDepth;
}
)";

// A glyph's picture holds distances to its edge, so one size serves all: the edge is sharpened for the size on screen.
// Small letters are read at four points a pixel, which keeps thin strokes even.
const char* canvasFragmentHead = R"(precision highp float; precision highp int; precision highp sampler2DArray;
in vec4 tint; in vec2 uv, uv1, uv2, place, world; flat in uvec4 kind;
uniform sampler2D picture0, picture1, picture2, picture3, masks;
uniform sampler2DArray glyphs;
uniform vec4 clip, maskBox[3], maskAt[3];
uniform int maskCount;
uniform bool outsideMasks;
uniform float time;
out vec4 result;
#if MANY
vec4 Sample(vec2 at) {
    vec2 dx = dFdx(uv), dy = dFdy(uv);
    if (kind.x == 0u) return textureGrad(picture0, at, dx, dy);
    if (kind.x == 1u) return textureGrad(picture1, at, dx, dy);
    if (kind.x == 2u) return textureGrad(picture2, at, dx, dy);
    if (kind.x == 3u) return textureGrad(picture3, at, dx, dy);
    return vec4(1.0);
}
#else
vec4 Sample(vec2 at) { return kind.x == 255u ? vec4(1.0) : texture(picture0, at); }
#endif
#if GLYPHS
float Inside(vec2 at, float sharpness, float edge) {
    return clamp((textureLod(glyphs, vec3(at, float(kind.y)), 0.0).r - edge) * sharpness + 0.5, 0.0, 1.0);
}
float GlyphAt(vec2 at) {
    vec2 dx = dFdx(uv), dy = dFdy(uv);
    float texels = max(sqrt(abs(dx.x * dy.y - dx.y * dy.x)) * glyphSize, 0.0001);
    float edge = float(kind.z) / 255.0;
    float soft = float(kind.w) / 255.0 * spread;
    float sharpness = 2.0 * spread / max(texels, soft * 2.0);
    if (texels < 1.5 || soft > 0.0) return Inside(at, sharpness, edge);
    sharpness *= 1.6;
    vec2 a = dx * 0.25, b = dy * 0.25;
    return 0.25 * (Inside(at - a - b, sharpness, edge) + Inside(at + a - b, sharpness, edge) +
                   Inside(at - a + b, sharpness, edge) + Inside(at + a + b, sharpness, edge));
}
vec4 PictureAt(vec2 at) { return kind.x == 254u ? vec4(GlyphAt(at)) : Sample(at); }
#else
vec4 PictureAt(vec2 at) { return Sample(at); }
#endif
)";

const char* canvasFragmentMain = R"(
void main() {
    vec4 color = tint * PictureAt(uv);
    float seen = 1.0;
#if CLIP
    if (place.x < clip.x || place.y < clip.y || place.x >= clip.z || place.y >= clip.w) seen = 0.0;
#endif
#if MASKS
    float held = 1.0;
    for (int i = 0; i < maskCount; ++i) {
        vec2 at = gl_FragCoord.xy;
        bool within = at.x >= maskBox[i].x && at.y >= maskBox[i].y && at.x < maskBox[i].z && at.y < maskBox[i].w;
        float shown = within ? textureLod(masks, (at - maskBox[i].xy) * maskAt[i].z + maskAt[i].xy, 0.0).r : 0.0;
        held *= maskAt[i].w > 0.0 ? 1.0 - shown : shown;
    }
    seen *= outsideMasks ? 1.0 - held : held;
#endif
    result = Look(color) * seen;
}
)";

}  // namespace

ShaderText CanvasShader(const ShaderLook& look, int parts) {
    std::string fragment = "#version 300 es\n";
    for (const auto& [name, part] : {std::pair("MANY", Gpu::ManyPictures), std::pair("GLYPHS", Gpu::Glyphs),
                                     std::pair("MASKS", Gpu::Masks), std::pair("CLIP", Gpu::Clip)})
        fragment += std::string("#define ") + name + (parts & part ? " 1\n" : " 0\n");
    fragment += Replace(Replace(canvasFragmentHead, "spread", ToText(float(GlyphPages::spread)) + ".0"), "glyphSize",
                        ToText(float(GlyphPages::size)) + ".0");
    fragment += DeclareValues(look) + "vec4 Look(vec4 color) { " + look.code + " }\n" + canvasFragmentMain;
    return {canvasVertex, fragment};
}

}  // namespace engine
