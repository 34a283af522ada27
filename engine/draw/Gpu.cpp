#include "engine/draw/Gpu.h"

#include <GLES3/gl3.h>

#include "engine/draw/CanvasShader.h"
#include "engine/draw/MaterialState.h"
#include "engine/draw/SceneLight.h"

namespace engine {

namespace {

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
    const ShaderText text = parts & Gpu::Mesh ? MeshShader(look, parts) : CanvasShader(look, parts);
    const GLuint vertex = Compile(GL_VERTEX_SHADER, text.vertex, look.name);
    const GLuint pixel = vertex ? Compile(GL_FRAGMENT_SHADER, text.fragment, look.name) : 0;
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
    static constexpr const char* units[] = {"picture0", "picture1", "picture2", "picture3", "glyphs", "masks"};
    for (int i = 0; i < 6; ++i) glUniform1i(glGetUniformLocation(program, units[i]), i);
    if (parts & Gpu::Mesh) {
        glUniform1i(glGetUniformLocation(program, "_MainTex"), Gpu::meshPictureUnit);
        glUniform1i(glGetUniformLocation(program, "shadowMap"), Gpu::shadowMapUnit);
        glUniformBlockBinding(program, glGetUniformBlockIndex(program, "SceneLight"), SceneLight::binding);
    }
    return program;
}

struct Program {
    unsigned id = 0;
    int time = -1;
    std::vector<int> values;  // where the look's values go, in its order
};

struct Programs {
    int context = 0;
    std::array<std::unordered_map<const ShaderLook*, Program>, Gpu::allParts + 1> byLook;  // by parts
    std::vector<std::unordered_map<std::string_view, int>> uniforms;                       // by program
};

Programs& AllPrograms() {
    static auto& programs = *new Programs;
    if (programs.context != Gpu::Context()) programs = {Gpu::Context(), {}, {}};
    return programs;
}

const Program& ProgramFor(const ShaderLook& look, int parts) {
    auto [place, isNew] = AllPrograms().byLook[size_t(parts)].try_emplace(&look);
    Program& program = place->second;
    if (!isNew) return program;
    program.id = Build(look, parts);
    if (!program.id) return program;
    program.time = glGetUniformLocation(program.id, "time");
    for (const auto& [name, value] : look.values)
        program.values.push_back(glGetUniformLocation(program.id, name.c_str()));
    return program;
}

void SetValues(const Program& program, const ShaderLook& look, const MaterialState* material) {
    int unit = Gpu::firstMaterialUnit;
    for (size_t i = 0; i < look.values.size(); ++i) {
        const auto& [name, otherwise] = look.values[i];
        const GLint at = program.values[i];
        if (at < 0 || (look.use == ShaderLook::For::Mesh && name == "_MainTex")) continue;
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
            TextureData* picture = nullptr;
            if (value && std::holds_alternative<std::shared_ptr<TextureData>>(*value))
                picture = std::get<std::shared_ptr<TextureData>>(*value).get();
            glActiveTexture(GL_TEXTURE0 + static_cast<GLenum>(unit));
            glBindTexture(GL_TEXTURE_2D, picture ? picture->Ready() : Gpu::White());
            glUniform1i(at, unit++);
        }
    }
}

}  // namespace

unsigned Gpu::Use(const ShaderLook& look, const MaterialState* material, int parts) {
    const Program& program = ProgramFor(look, parts);
    const ShaderLook* plain = Shaders::Find(parts & Mesh ? "Unlit" : "Canvas");
    if (!program.id) return &look == plain ? 0 : Use(*plain, nullptr, parts);
    glUseProgram(program.id);
    if (program.time >= 0) glUniform1f(program.time, static_cast<float>(std::fmod(Clock::I().time, 3600)));
    SetValues(program, look, material);
    return program.id;
}

unsigned Gpu::Use(const MaterialState* material, int parts) {
    const bool fits = material && material->look->use == ShaderLook::For::Canvas;
    return Use(fits ? *material->look : *Shaders::Find("Canvas"), material, parts);
}

int Gpu::Uniform(unsigned program, const char* name) {
    auto& uniforms = AllPrograms().uniforms;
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

void Gpu::BindMeshPicture(TextureData* picture, bool repeats) {
    static unsigned repeating = 0;
    static int context = 0;
    if (context != Context()) {
        context = Context();
        glGenSamplers(1, &repeating);
        for (GLenum side : {GL_TEXTURE_WRAP_S, GL_TEXTURE_WRAP_T}) glSamplerParameteri(repeating, side, GL_REPEAT);
    }
    glActiveTexture(GL_TEXTURE0 + meshPictureUnit);
    glBindTexture(GL_TEXTURE_2D, picture ? picture->Ready() : White());
    glBindSampler(meshPictureUnit, picture && repeats ? repeating : 0);
    if (!picture || !repeats) return;
    const GLint near = picture->filter == Filter::Nearest ? GL_NEAREST : GL_LINEAR;
    glSamplerParameteri(repeating, GL_TEXTURE_MAG_FILTER, near);
    glSamplerParameteri(repeating, GL_TEXTURE_MIN_FILTER,
                        picture->filter == Filter::Mipmaps ? GL_LINEAR_MIPMAP_LINEAR : near);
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
