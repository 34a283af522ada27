#include "engine/draw/Shaders.h"

namespace engine {

namespace {

const char* greyCode = "return vec4(mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), amount), color.a);";

// On a square from -0.5 to 0.5: dark within, fading over the last part of each side. `numbers`: how many of such parts
// reach from the middle to the edges.
const char* contactCode = R"(
    vec2 over = abs(place.xy) * 2.0 * numbers.xy - numbers.xy + 1.0;
    float shade = 1.0 - smoothstep(0.0, 1.0, length(max(over, 0.0)));
    shade *= shade * contactShade.w * color.a;
    return vec4(contactShade.rgb * shade, shade);
)";

// Clear plastic: more of it is seen at flat angles and towards its upper edge, and faces that glow bear two streaks.
const char* glassCode = R"(
    vec3 eye = normalize(eyeAt.xyz - world * eyeAt.w), n = Towards(normalize(normal), eye);
    float edge = 1.0 - max(dot(n, eye), 0.0), at = fract((world.x + world.y * 0.55) * 0.23 + numbers.x);
    float streaks = smoothstep(0.30, 0.315, at) * (1.0 - smoothstep(0.47, 0.485, at)) +
                    smoothstep(0.52, 0.53, at) * (1.0 - smoothstep(0.56, 0.57, at));
    float seen = color.a * (0.7 + 0.8 * edge * edge * edge + 0.9 * smoothstep(0.25, 0.65, place.y) * finish.z);
    seen = clamp(seen + streaks * finish.z * 0.35, 0.0, 1.0);
    float shine = 0.4 * pow(max(dot(reflect(-eye, n), -sunWay.xyz), 0.0), 15.0);
    vec3 paint = color.rgb / max(color.a, 0.001);
    return vec4(Graded(paint * paint * 1.05) * seen + shine, min(seen + shine, 1.0));
)";

/// Whether the code names the time.
bool ReadsTime(std::string_view code) {
    const auto inName = [&](size_t at) {
        return at < code.size() && (std::isalnum(static_cast<unsigned char>(code[at])) || code[at] == '_');
    };
    for (size_t at = code.find("time"); at != std::string_view::npos; at = code.find("time", at + 1))
        if (!inName(at - 1) && !inName(at + 4)) return true;
    return false;
}

std::deque<ShaderLook> Own() {
    std::deque<ShaderLook> looks = {
        {"Canvas", {}, "return color;"},
        {"Additive", {}, "return vec4(color.rgb, 0.0);"},
        {"Mask", {}, "return color.aaaa;"},  // its picture has one channel
        {"Grey", {{"amount", 1.f}}, greyCode},
        {"Text",  // of letters, which take its values; see `TextLooks`
         {{"_FaceColor", Vec4{1, 1, 1, 1}}, {"_OutlineColor", Vec4{0, 0, 0, 1}}, {"_OutlineWidth", 0.f}},
         "return color;"},
        {"Light", {{"_Bright", 1.3f}}, "return vec4(min(color.rgb * _Bright, color.a), color.a);"},
        {"Flash", {{"amount", 0.7f}}, "return vec4(mix(color.rgb, vec3(color.a), amount), color.a);"},
        {"Gradient",
         {{"top", Vec4{1, 1, 1, 1}}, {"bottom", Vec4{0.6f, 0.6f, 0.6f, 1}}},
         "vec4 mixed = mix(bottom, top, clamp(uv1.y, 0.0, 1.0)); return color * vec4(mixed.rgb * mixed.a, mixed.a);"},
        // A band of light that crosses the picture every `pause` seconds.
        {"Flicker",
         {{"strength", 0.6f}, {"width", 0.12f}, {"speed", 1.2f}, {"pause", 2.5f}, {"slant", 0.35f}},
         "float at = mod(time, pause) * speed - 0.5; float band = abs(uv1.x + uv1.y * slant - at) / width;"
         "return vec4(color.rgb + color.a * strength * exp(-band * band * 2.0), color.a);"},
        {"Unlit",
         {{"_MainTex", std::monostate()}, {"_Color", Vec4{1, 1, 1, 1}}},
         "return color * vec4(_Color.rgb * _Color.a, _Color.a);",
         ShaderLook::For::Mesh},
        {"Lit",
         {{"_MainTex", std::monostate()}, {"_Color", Vec4{1, 1, 1, 1}}},
         "return Lit(color * vec4(_Color.rgb * _Color.a, _Color.a));",
         ShaderLook::For::Mesh},
        {"Contact", {}, contactCode, ShaderLook::For::Mesh, "", 2500},
        {"Glass", {}, glassCode, ShaderLook::For::Mesh, "", 3000},
    };
    for (ShaderLook& look : looks) look.moves = ReadsTime(look.code) || ReadsTime(look.bend);
    return looks;
}

std::deque<ShaderLook>& Looks() {  // materials keep pointers to them
    static std::deque<ShaderLook> looks = Own();
    return looks;
}

}  // namespace

void Shaders::Add(ShaderLook look) {
    for (ShaderLook& known : Looks())
        if (known.name == look.name) return;
    look.moves = ReadsTime(look.code) || ReadsTime(look.bend);
    Looks().push_back(std::move(look));
}

const ShaderLook* Shaders::Find(std::string_view name) {
    for (const ShaderLook& look : Looks())
        if (look.name == name) return &look;
    return nullptr;
}

std::vector<const ShaderLook*> Shaders::All() {
    std::vector<const ShaderLook*> looks;
    for (const ShaderLook& look : Looks()) looks.push_back(&look);
    return looks;
}

}  // namespace engine
