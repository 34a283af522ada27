#include "engine/draw/MeshShader.h"

#include "engine/draw/Gpu.h"
#include "engine/draw/SceneLight.h"

namespace engine {

namespace {

const char* corners = R"(
layout(location=0) in vec3 cornerAt; layout(location=1) in vec4 cornerNormal;
layout(location=2) in vec4 cornerUv; layout(location=3) in vec4 cornerColor; layout(location=4) in vec4 cornerFinish;
layout(location=5) in vec4 row0; layout(location=6) in vec4 row1; layout(location=7) in vec4 row2;
layout(location=8) in vec4 window; layout(location=9) in vec4 numbersIn;
layout(location=10) in vec4 dye; layout(location=11) in vec4 toneIn;
)";

// A placement's rows also turn the normals: their cross products do it rightly for any scale.
const char* vertexMain = R"(
out vec4 tint, finish; out vec2 uv, uv1, uv2; out vec3 place, world, normal, shadowAt; flat out vec4 numbers, tone;
void main() {
    place = cornerAt; numbers = numbersIn; tone = toneIn;
    vec4 at = vec4(Bend(cornerAt), 1.0);
    world = vec3(dot(row0, at), dot(row1, at), dot(row2, at));
    vec3 out0 = cross(row1.xyz, row2.xyz), out1 = cross(row2.xyz, row0.xyz), out2 = cross(row0.xyz, row1.xyz);
    vec3 outward = vec3(dot(out0, cornerNormal.xyz), dot(out1, cornerNormal.xyz), dot(out2, cornerNormal.xyz));
    normal = normalize(outward * sign(dot(row0.xyz, out0)) + vec3(0.0, 1e-9, 0.0));
    uv = cornerUv.xy * window.xy + window.zw; uv1 = cornerUv.zw; uv2 = cornerUv.xy;
    vec4 color = cornerColor * vec4(mix(vec3(1.0), dye.rgb, cornerFinish.w), dye.a);
    tint = vec4(color.rgb * color.a, color.a);
    finish = cornerFinish;
    shadowAt = (toShadow * vec4(world + normal * shadowReads.z, 1.0)).xyz;
    gl_Position = toScreen * vec4(world, 1.0);
}
)";

const char* depthMain = R"(
uniform mat4 toMap;
void main() {
    vec4 at = vec4(Bend(cornerAt), 1.0);
    gl_Position = toMap * vec4(dot(row0, at), dot(row1, at), dot(row2, at), 1.0);
}
)";

const char* fragmentHead = R"(
in vec4 tint, finish; in vec2 uv, uv1, uv2; in vec3 place, world, normal, shadowAt; flat in vec4 numbers, tone;
uniform sampler2D _MainTex;
uniform sampler2DShadow shadowMap;
out vec4 result;

vec4 PictureAt(vec2 at) { return texture(_MainTex, at); }

// What is seen flatly may look away a little, and what is thin is seen from behind: both get a normal towards the eye.
vec3 Towards(vec3 outward, vec3 eye) { return outward - 2.0 * min(dot(outward, eye), 0.0) * eye; }

// How much of the sun reaches this point: 0 to 1. Four reads, each of four compared points, are placed and weighed so
// that they add up to a smooth tent over 3 x 3 points.
float Sunlit() {
#if SHADOWS
    vec2 at = shadowAt.xy * shadowReads.y, base = floor(at + 0.5), part = at + 0.5 - base;
    vec2 low = 3.0 - 2.0 * part, high = 1.0 + 2.0 * part;
    vec2 from = (base - 1.5 + (2.0 - part) / low) * shadowReads.x, to = (base + 0.5 + part / high) * shadowReads.x;
    float lit = low.x * low.y * texture(shadowMap, vec3(from, shadowAt.z)) +
                high.x * low.y * texture(shadowMap, vec3(to.x, from.y, shadowAt.z)) +
                low.x * high.y * texture(shadowMap, vec3(from.x, to.y, shadowAt.z)) +
                high.x * high.y * texture(shadowMap, vec3(to, shadowAt.z));
    return mix(1.0, lit / 16.0, tone.w);
#else
    return 1.0;
#endif
}

// From linear light to the picture, with the scene's grading.
vec3 Graded(vec3 light) {
    vec2 at = gl_FragCoord.xy / frameSize.xy - 0.5;
    light *= 1.0 - gradePicture.z * dot(at, at);
    float across = clamp(0.5 + (at.x - at.y) * 0.6, 0.0, 1.0);
    light *= mix(vec3(1.0), mix(vec3(1.07, 1.04, 0.97), vec3(0.94, 0.97, 1.05), across), gradePicture.w);
    float room = 1.0 - gradePicture.x;
    vec3 over = max(light - gradePicture.x, 0.0);
    light = min(light, gradePicture.x) + room * (1.0 - exp(-over / room));
    light = mix(vec3(dot(light, vec3(0.2126, 0.7152, 0.0722))), light, gradePicture.y);
    return sqrt(max(light, 0.0));
}

// A painted surface in the scene's light. Paint is given as it should look in plain daylight.
vec3 Lit(vec3 paint, vec3 outward, float open, float gloss, float glow) {
    vec3 eye = normalize(eyeAt.xyz - world * eyeAt.w), n = Towards(normalize(outward), eye);
    vec3 base = paint * paint;
    open *= mix(1.0, mix(0.68, 1.0, smoothstep(-0.1, 0.6, place.y)), tone.z);
#if LAMP
    vec3 depth = (lampHalf.xyz - abs(world - lampMiddle.xyz)) / lampFade.xyz;
    float inside = smoothstep(0.0, 1.0, min(depth.x, min(depth.y, depth.z)));
#else
    const float inside = 0.0;
#endif

    float facing = clamp((dot(n, -sunWay.xyz) + sunWay.w) / (1.0 + sunWay.w), 0.0, 1.0);
    float sun = facing > 0.0 ? facing * mix(Sunlit(), 1.0, inside * lampLight.w) * mix(1.0, open, sunLight.w) : 0.0;
    vec3 sky = mix(groundLight.rgb, skyLight.rgb, n.y * 0.5 + 0.5) * mix(cornerLight.rgb, vec3(1.0), open);
    vec3 light = sunLight.rgb * sun + sky + lampLight.rgb * (inside * (0.72 + 0.28 * n.y) * open);
    base = mix(base, base * base, skyLight.w * clamp(1.0 - light.g, 0.0, 1.0));
    vec3 seen = base * (light + glow * groundLight.w);

    float edge = 1.0 - max(dot(n, eye), 0.0);
#if GLOSS
    float flatly = edge * edge * edge * edge;
    vec3 mirrored = reflect(-eye, n);
    vec3 around = mix(groundLight.rgb, skyLight.rgb, smoothstep(-0.1, 0.7, mirrored.y));
    seen += around * (gloss * open * glossLight.z * (0.08 + flatly) * 2.2);
    float shine = max(dot(mirrored, -sunWay.xyz), 0.0), wide = 0.2 * shine * shine * shine * shine;
    seen += gloss * sun * glossLight.x * (smoothstep(1.0 - glossLight.y, 1.0 - 0.1 * glossLight.y, shine) + wide);
#endif
    return Graded(seen) * (1.0 - cornerLight.w * smoothstep(0.55, 0.95, edge));
}

// The whole surface as the mesh has it, for a colour that is premultiplied by its alpha.
vec4 Lit(vec4 color) {
    return vec4(Lit(color.rgb / max(color.a, 0.001), normal, finish.x, finish.y, finish.z) * color.a, color.a);
}
)";

const char* fragmentMain = R"(
void main() {
    result = Look(tint * texture(_MainTex, uv));
    result.rgb = mix(result.rgb, vec3(dot(result.rgb, vec3(0.299, 0.587, 0.114))), tone.x);
    result.rgb = mix(result.rgb, vec3(result.a), tone.y);
}
)";

}  // namespace

std::string DeclareValues(const ShaderLook& look) {
    std::string text;
    for (const auto& [name, value] : look.values) {
        static constexpr const char* types[] = {"float", "vec4", "sampler2D"};
        if (look.use == ShaderLook::For::Mesh && name == "_MainTex") continue;  // each mesh has one, listed or not
        text += std::string("uniform ") + types[value.index()] + " " + name + ";\n";
    }
    return text;
}

ShaderText MeshShader(const ShaderLook& look, int parts) {
    std::string head = "#version 300 es\nprecision highp float; precision highp sampler2DShadow;\n";
    for (const auto& [name, part] :
         {std::pair("GLOSS", Gpu::Gloss), std::pair("SHADOWS", Gpu::Shadows), std::pair("LAMP", Gpu::Lamp)})
        head += std::string("#define ") + name + (parts & part ? " 1\n" : " 0\n");
    head += SceneLight::block;
    head += DeclareValues(look);
    const std::string bend = "vec3 Bend(vec3 at) { " + (look.bend.empty() ? "return at;" : look.bend) + " }\n";
    const std::string vertex = head + corners + bend + (parts & Gpu::DepthOnly ? depthMain : vertexMain);
    if (parts & Gpu::DepthOnly) return {vertex, "#version 300 es\nprecision mediump float;\nvoid main() {}\n"};
    return {vertex, head + fragmentHead + "vec4 Look(vec4 color) { " + look.code + " }\n" + fragmentMain};
}

}  // namespace engine
