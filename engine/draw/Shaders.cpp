#include "engine/draw/Shaders.h"

namespace engine {

namespace {

const char* greyCode = "return vec4(mix(color.rgb, vec3(dot(color.rgb, vec3(0.299, 0.587, 0.114))), amount), color.a);";

/// Whether the code names the time.
bool ReadsTime(std::string_view code) {
    const auto inName = [&](size_t at) { return at < code.size() && (std::isalnum(static_cast<unsigned char>(code[at])) || code[at] == '_'); };
    for (size_t at = code.find("time"); at != std::string_view::npos; at = code.find("time", at + 1))
        if (!inName(at - 1) && !inName(at + 4)) return true;
    return false;
}

std::deque<ShaderLook> Own() {
    std::deque<ShaderLook> looks = {
        {"Canvas", {}, "return color;"},
        {"Additive", {}, "return vec4(color.rgb, 0.0);"},
        {"Grey", {{"amount", 1.f}}, greyCode},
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
         {{"_MainTex", std::monostate()}, {"_Color", Vec4{1, 1, 1, 1}}, {"ambient", 0.55f}},
         "float light = ambient + (1.0 - ambient) * max(dot(normalize(normal), -lightDirection), 0.0);"
         "color *= vec4(_Color.rgb * _Color.a, _Color.a); return vec4(color.rgb * light, color.a);",
         ShaderLook::For::Mesh},
    };
    for (ShaderLook& look : looks) look.moves = ReadsTime(look.code);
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
    look.moves = ReadsTime(look.code);
    Looks().push_back(std::move(look));
}

const ShaderLook* Shaders::Find(std::string_view name) {
    for (const ShaderLook& look : Looks())
        if (look.name == name) return &look;
    return nullptr;
}

}  // namespace engine
