#include "engine/draw/Gpu.h"

#include <GLES3/gl3.h>

#include "engine/draw/MaterialState.h"
#include "engine/draw/Shaders.h"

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
    for (int i = 0; i < maskCount; ++i) {
        vec2 at = gl_FragCoord.xy;
        bool within = at.x >= maskBox[i].x && at.y >= maskBox[i].y && at.x < maskBox[i].z && at.y < maskBox[i].w;
        float shown = within ? textureLod(masks, (at - maskBox[i].xy) * maskAt[i].z + maskAt[i].xy, 0.0).a : 0.0;
        seen *= maskAt[i].w > 0.0 ? 1.0 - shown : shown;
    }
#endif
    result = Look(color) * seen;
}
)";

const char* meshVertex = R"(#version 300 es
precision highp float;
layout(location=0) in vec3 at;
layout(location=1) in vec3 normalIn;
layout(location=2) in vec2 uvIn;
layout(location=3) in vec2 uv1In;
layout(location=4) in vec4 color;
uniform mat4 toScreen, toWorld;
out vec4 tint; out vec2 uv, uv1, uv2; out vec3 place, world, normal;
void main() {
    tint = vec4(color.rgb * color.a, color.a);
    uv = uvIn; uv1 = uv1In; uv2 = uvIn; place = at;
    world = (toWorld * vec4(at, 1.0)).xyz;
    normal = mat3(toWorld) * normalIn;
    gl_Position = toScreen * vec4(at, 1.0);
}
)";

const char* meshFragmentHead = R"(precision highp float;
in vec4 tint; in vec2 uv, uv1, uv2; in vec3 place, world, normal;
uniform float time;
uniform vec3 lightDirection;
out vec4 result;
)";

const char* meshFragmentMain = R"(
vec4 PictureAt(vec2 at) { return texture(_MainTex, at); }
void main() { result = Look(tint * texture(_MainTex, uv)); if (result.a < 0.004) discard; }
)";

unsigned Compile(GLenum kind, const std::string& source, const std::string& name) {
    const GLuint shader = glCreateShader(kind);
    const char* text = source.c_str();
    glShaderSource(shader, 1, &text, nullptr);
    glCompileShader(shader);
    GLint good = 0;
    glGetShaderiv(shader, GL_COMPILE_STATUS, &good);
    if (good) return shader;
    char why[1024] = "";
    glGetShaderInfoLog(shader, sizeof why, nullptr, why);
    Log::Error("shader " + name + ": " + why);
    glDeleteShader(shader);
    return 0;
}

unsigned Build(const ShaderLook& look, int parts) {
    const bool mesh = look.use == ShaderLook::For::Mesh;
    std::string fragment = "#version 300 es\n";
    for (const auto& [name, part] : {std::pair("MANY", Gpu::ManyPictures), std::pair("GLYPHS", Gpu::Glyphs),
                                     std::pair("MASKS", Gpu::Masks), std::pair("CLIP", Gpu::Clip)})
        fragment += std::string("#define ") + name + (parts & part ? " 1\n" : " 0\n");
    fragment += mesh ? meshFragmentHead
                     : Replace(Replace(canvasFragmentHead, "spread", ToText(float(GlyphPages::spread)) + ".0"),
                               "glyphSize", ToText(float(GlyphPages::size)) + ".0");
    for (const auto& [name, value] : look.values) {
        static const char* types[] = {"float", "vec4", "sampler2D"};
        fragment += std::string("uniform ") + types[value.index()] + " " + name + ";\n";
    }
    // A mesh may be drawn with a look that never mentions its picture.
    if (mesh && fragment.find("_MainTex") == std::string::npos) fragment += "uniform sampler2D _MainTex;\n";
    fragment += "vec4 Look(vec4 color) { " + look.code + " }\n";
    fragment += mesh ? meshFragmentMain : canvasFragmentMain;

    const GLuint vertex = Compile(GL_VERTEX_SHADER, mesh ? meshVertex : canvasVertex, look.name);
    const GLuint pixel = Compile(GL_FRAGMENT_SHADER, fragment, look.name);
    if (!vertex || !pixel) return 0;
    const GLuint program = glCreateProgram();
    glAttachShader(program, vertex);
    glAttachShader(program, pixel);
    glLinkProgram(program);
    glDeleteShader(vertex);
    glDeleteShader(pixel);
    GLint good = 0;
    glGetProgramiv(program, GL_LINK_STATUS, &good);
    if (!good) {
        char why[1024] = "";
        glGetProgramInfoLog(program, sizeof why, nullptr, why);
        Log::Error("shader " + look.name + ": " + why);
        glDeleteProgram(program);
        return 0;
    }
    glUseProgram(program);
    static const char* units[] = {"picture0", "picture1", "picture2", "picture3", "glyphs", "masks"};
    for (int i = 0; i < 6; ++i) glUniform1i(glGetUniformLocation(program, units[i]), i);
    return program;
}

struct Programs {
    int context = 0;
    std::array<std::unordered_map<const ShaderLook*, unsigned>, 32> byLook;  // by parts
    std::vector<std::unordered_map<std::string_view, int>> uniforms;  // by program
};

Programs& All() {
    static auto& programs = *new Programs;
    if (programs.context != Gpu::Context()) programs = {Gpu::Context(), {}, {}};
    return programs;
}

}  // namespace

unsigned Gpu::Use(const MaterialState* material, int parts) {
    const bool mesh = parts & Mesh;
    Programs& programs = All();
    const ShaderLook::For use = mesh ? ShaderLook::For::Mesh : ShaderLook::For::Canvas;
    const ShaderLook* plain = Shaders::Find(mesh ? "Unlit" : "Canvas");
    const ShaderLook* look = material && material->look->use == use ? material->look : plain;
    auto [place, isNew] = programs.byLook[size_t(parts)].try_emplace(look, 0);
    if (isNew) place->second = Build(*look, parts);
    if (!place->second && look != plain) return Use(nullptr, parts);
    const unsigned program = place->second;
    if (!program) return 0;
    glUseProgram(program);
    glUniform1f(Uniform(program, "time"), static_cast<float>(std::fmod(Clock::I().time, 3600)));

    int unit = firstMaterialUnit;
    for (const auto& [name, otherwise] : look->values) {
        const GLint at = Uniform(program, name.c_str());
        const MaterialState::Value* value = nullptr;
        if (material)
            if (auto set = material->values.find(name); set != material->values.end()) value = &set->second;
        if (std::holds_alternative<float>(otherwise)) {
            glUniform1f(at, value && std::holds_alternative<float>(*value) ? std::get<float>(*value)
                                                                           : std::get<float>(otherwise));
        } else if (std::holds_alternative<Vec4>(otherwise)) {
            const Vec4 v =
                value && std::holds_alternative<Vec4>(*value) ? std::get<Vec4>(*value) : std::get<Vec4>(otherwise);
            glUniform4f(at, v.x, v.y, v.z, v.w);
        } else {
            std::shared_ptr<TextureData> picture;
            if (value && std::holds_alternative<std::shared_ptr<TextureData>>(*value))
                picture = std::get<std::shared_ptr<TextureData>>(*value);
            glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
            glBindTexture(GL_TEXTURE_2D, picture ? picture->Ready() : White());
            glUniform1i(at, unit++);
        }
    }
    return program;
}

int Gpu::Uniform(unsigned program, const char* name) {
    auto& uniforms = All().uniforms;
    if (program >= uniforms.size()) uniforms.resize(program + 1);
    auto [place, isNew] = uniforms[program].try_emplace(name, -1);
    if (isNew) place->second = glGetUniformLocation(program, name);
    return place->second;
}

void Gpu::SetMatrix(unsigned program, const char* name, const Matrix& matrix) {
    glUniformMatrix4fv(Uniform(program, name), 1, GL_FALSE, &matrix.m[0][0]);
}

unsigned Gpu::White() {
    static const auto white = [] {
        auto data = std::make_shared<TextureData>();
        data->width = data->height = 1;
        data->pixels.assign(4, 255);
        return data;
    }();
    return white->Ready();
}

std::vector<uint8_t> Gpu::ReadPixels(unsigned framebuffer, int width, int height) {
    const size_t stride = static_cast<size_t>(width) * 4;
    std::vector<uint8_t> pixels(stride * static_cast<size_t>(height));
    GLint before = 0;
    glGetIntegerv(GL_FRAMEBUFFER_BINDING, &before);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glPixelStorei(GL_PACK_ALIGNMENT, 4);
    glReadPixels(0, 0, width, height, GL_RGBA, GL_UNSIGNED_BYTE, pixels.data());
    glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(before));
    for (auto low = pixels.begin(), high = pixels.end() - ptrdiff_t(stride); low < high;
         low += ptrdiff_t(stride), high -= ptrdiff_t(stride))
        std::swap_ranges(low, low + ptrdiff_t(stride), high);
    for (size_t i = 0; i < pixels.size(); i += 4) {
        const unsigned alpha = pixels[i + 3];
        if (alpha == 255 || alpha == 0) continue;
        for (size_t c = i; c < i + 3; ++c)
            pixels[c] = static_cast<uint8_t>(std::min(255u, (pixels[c] * 255u + alpha / 2) / alpha));
    }
    return pixels;
}

GlyphPages& GlyphPages::I() {
    static auto& pages = *new GlyphPages;
    return pages;
}

void GlyphPages::Bind(int unit) {
    glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
    const int count = static_cast<int>(layers.size());
    if (context != Gpu::Context()) id = 0, layersOnCard = 0, context = Gpu::Context();
    if (!id) glGenTextures(1, &id);
    glBindTexture(GL_TEXTURE_2D_ARRAY, id);
    if (count == 0) return;
    glPixelStorei(GL_UNPACK_ALIGNMENT, 1);
    if (count > layersOnCard) {
        layersOnCard = count + count / 2;
        glTexImage3D(GL_TEXTURE_2D_ARRAY, 0, GL_R8, size, size, layersOnCard, 0, GL_RED, GL_UNSIGNED_BYTE, nullptr);
        for (GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T})
            glTexParameteri(GL_TEXTURE_2D_ARRAY, side, GL_CLAMP_TO_EDGE);
        for (GLenum which : {GL_TEXTURE_MIN_FILTER, GL_TEXTURE_MAG_FILTER})
            glTexParameteri(GL_TEXTURE_2D_ARRAY, which, GL_LINEAR);
        for (Rows& rows : changed) rows = {0, size};
    }
    for (size_t i = 0; i < changed.size(); ++i) {
        Rows& rows = changed[i];
        if (rows.end <= rows.begin) continue;
        glTexSubImage3D(GL_TEXTURE_2D_ARRAY, 0, 0, rows.begin, static_cast<GLint>(i), size, rows.end - rows.begin, 1,
                        GL_RED, GL_UNSIGNED_BYTE, layers[i].data() + static_cast<size_t>(rows.begin) * size);
        rows = {};
    }
}

}  // namespace engine
