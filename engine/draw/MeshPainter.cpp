#include "engine/draw/MeshPainter.h"

#include <GLES3/gl3.h>

#include "engine/draw/Camera.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/Material.h"
#include "engine/draw/MaterialState.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Shaders.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

struct MeshPoint {
    Vec3 position, normal;
    Vec2 uv, uv1;
    uint8_t color[4];
};

void Upload(const Mesh& mesh) {
    MeshData& data = *mesh.data;
    if (data.context != Gpu::Context()) {
        data.context = Gpu::Context();
        data.stale = true;
        glGenBuffers(1, &data.points);
        glGenBuffers(1, &data.corners);
        glGenVertexArrays(1, &data.arrays);
    }
    glBindVertexArray(data.arrays);
    if (!data.stale) return;
    std::vector<MeshPoint> points(mesh.vertices.size());
    for (size_t i = 0; i < points.size(); ++i) {
        const Color color = i < mesh.colors.size() ? mesh.colors[i] : Color::White();
        points[i] = {mesh.vertices[i],
                     i < mesh.normals.size() ? mesh.normals[i] : Vec3(0, 0, -1),
                     i < mesh.uv.size() ? mesh.uv[i] : Vec2(),
                     i < mesh.uv2.size() ? mesh.uv2[i] : Vec2(),
                     {}};
        const float channels[] = {color.r, color.g, color.b, color.a};
        for (size_t c = 0; c < 4; ++c) points[i].color[c] = uint8_t(Clamp01(channels[c]) * 255 + 0.5f);
    }
    std::vector<uint32_t> corners;
    for (const auto& part : mesh.parts)
        for (const int corner : part) corners.push_back(size_t(corner) < points.size() ? uint32_t(corner) : 0);
    glBindBuffer(GL_ARRAY_BUFFER, data.points);
    glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(points.size() * sizeof(MeshPoint)), points.data(), GL_DYNAMIC_DRAW);
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, data.corners);
    glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(corners.size() * 4), corners.data(), GL_DYNAMIC_DRAW);
    struct Part { int size; GLenum type; size_t offset; };
    static constexpr Part parts[] = {{3, GL_FLOAT, offsetof(MeshPoint, position)},
                                     {3, GL_FLOAT, offsetof(MeshPoint, normal)},
                                     {2, GL_FLOAT, offsetof(MeshPoint, uv)},
                                     {2, GL_FLOAT, offsetof(MeshPoint, uv1)},
                                     {4, GL_UNSIGNED_BYTE, offsetof(MeshPoint, color)}};
    for (GLuint i = 0; i < std::size(parts); ++i) {
        glEnableVertexAttribArray(i);
        glVertexAttribPointer(i, parts[i].size, parts[i].type, parts[i].type == GL_UNSIGNED_BYTE, sizeof(MeshPoint),
                              reinterpret_cast<const void*>(parts[i].offset));
    }
    data.stale = false;
}

struct Step {
    const MeshRenderer* renderer;
    size_t part;
    const Material* material;
    int queue;
    float distance;
};

}  // namespace

MeshData::~MeshData() {
    if (!arrays || context != Gpu::Context()) return;
    glDeleteBuffers(1, &points);
    glDeleteBuffers(1, &corners);
    glDeleteVertexArrays(1, &arrays);
}

void MeshPainter::SumUp(Shown::Sum& sum) {
    for (const MeshRenderer* renderer : MeshRenderer::All()) {
        if (!renderer->mesh) continue;
        sum.Add(renderer->mesh->data.get(), renderer->Owner()->Layer(), renderer->sortingOrder, renderer->Owner()->ToWorld());
        for (size_t part = 0; part < renderer->mesh->parts.size(); ++part) {
            const Material* material = renderer->MaterialOf(part);
            if (!material) continue;
            sum.Add(material->State().get(), material->queue);
            if (material->State()->look->moves) sum.Add(Clock::I().time);
        }
    }
}

void MeshPainter::Draw(const Camera& camera, const Matrix& view) {
    static auto& steps = *new std::vector<Step>;  // kept for its memory
    steps.clear();
    const Matrix eye = camera.View();
    for (const MeshRenderer* renderer : MeshRenderer::All()) {
        if (!renderer->mesh || !(camera.layers >> renderer->Owner()->Layer() & 1)) continue;
        const float distance = eye.Point(renderer->Owner()->Position()).z;
        for (size_t part = 0; part < renderer->mesh->parts.size(); ++part) {
            const Material* material = renderer->MaterialOf(part);
            steps.push_back({renderer, part, material, material ? material->queue : 2000, distance});
        }
    }
    if (steps.empty()) return;
    std::sort(steps.begin(), steps.end(), [](const Step& a, const Step& b) {
        const auto place = [](const Step& step) {
            const bool clear = step.queue >= 2500;
            return std::make_tuple(clear, clear ? step.renderer->sortingOrder : 0, step.queue,
                                   clear ? -step.distance : step.distance, step.renderer->Id(), step.part);
        };
        return place(a) < place(b);
    });
    glEnable(GL_DEPTH_TEST);
    glDepthFunc(GL_LEQUAL);
    glDisable(GL_CULL_FACE);
    glBlendFunc(GL_ONE, GL_ONE_MINUS_SRC_ALPHA);
    const Vec3 light = Vec3(-0.4f, -1, 0.6f).Normalized();
    for (const Step& step : steps) {
        const Mesh& mesh = *step.renderer->mesh;
        Upload(mesh);
        const unsigned program = Gpu::Use(step.material ? step.material->State().get() : nullptr, Gpu::Mesh);
        if (!program) continue;
        const bool clear = step.queue >= 2500;
        (clear ? glEnable : glDisable)(GL_BLEND);
        glDepthMask(clear ? GL_FALSE : GL_TRUE);
        const Matrix& toWorld = step.renderer->Owner()->ToWorld();
        Gpu::SetMatrix(program, "toScreen", view * toWorld);
        Gpu::SetMatrix(program, "toWorld", toWorld);
        glUniform3f(Gpu::Uniform(program, "lightDirection"), light.x, light.y, light.z);
        size_t first = 0;
        for (size_t part = 0; part < step.part; ++part) first += mesh.parts[part].size();
        glDrawElements(GL_TRIANGLES, GLsizei(mesh.parts[step.part].size()), GL_UNSIGNED_INT,
                       reinterpret_cast<const void*>(first * 4));
    }
    glBindVertexArray(0);
    glDepthMask(GL_TRUE);
    glDisable(GL_DEPTH_TEST);
}

}  // namespace engine
