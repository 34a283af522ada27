#include <benchmark/benchmark.h>
#include <GLES3/gl3.h>

#include "engine/app/FrameLoop.h"
#include "engine/draw/Camera.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"
#include "tests/engine/draw/Looks.h"

namespace {

/// A street with 60 cars. Of each mesh only one triangle is left, and the pictures are tiny: what takes time is telling
/// the card what to draw, and not the drawing, which is done by the processor on machines without a card.
struct Street {
    std::vector<SceneObject*> cars;
    Street() {
        PackLooks();
        if (!Renderer::Running()) Renderer::Start(18, 32);
        BuildLook("Street");
        for (SceneObject* top : Scenes::Tops())
            if (const auto* shown = top->Get<MeshRenderer>())
                if (shown->mesh->Name().find("car") == 0 && shown->mesh->Name() != "carpark") cars.push_back(top);
        for (size_t i = 0; cars.size() < 60; ++i) {
            cars.push_back(cars[i]->Copy());
            cars.back()->SetPosition({i % 2 ? 4.5f : -4.5f, 0.13f, float(i) * 0.4f - 8});
        }
        for (const MeshRenderer* renderer : MeshRenderer::All())
            for (auto& part : renderer->mesh->parts)
                part.resize(std::min<size_t>(part.size(), 3)), renderer->mesh->Changed();
        const_cast<Sun*>(Sun::Current())->shadowMap = 64;
        FrameLoop::Step(0.02f);
        Renderer::DrawDue();
    }
    ~Street() {
        Scenes::Clear();
        FreeDestroyedObjects();
    }
    /// All cars drive a little, so that shadows and places are new in each frame.
    void Move(int frame) {
        for (SceneObject* car : cars) car->SetPosition(car->Position() + Vec3(0, 0, frame % 2 ? 0.01f : -0.01f));
    }
};

/// The yardstick: each mesh that is seen, one after the other, with a program that only places it; twice, as shadows
/// need it.
class PlainLoop {
public:
    PlainLoop() {
        const char* codes[] = {
            "#version 300 es\nlayout(location=0) in vec3 at; layout(location=1) in vec3 normal; layout(location=2) in "
            "vec4 color;"
            "uniform mat4 toScreen, toWorld; uniform vec4 dye; out vec4 tint;"
            "void main() { tint = color * dye * normal.y; gl_Position = toScreen * toWorld * vec4(at, 1.0); }",
            "#version 300 es\nprecision mediump float; in vec4 tint; out vec4 result; void main() { result = tint; }"};
        program = glCreateProgram();
        for (int i = 0; i < 2; ++i) {
            const GLuint shader = glCreateShader(i ? GL_FRAGMENT_SHADER : GL_VERTEX_SHADER);
            glShaderSource(shader, 1, &codes[i], nullptr);
            glCompileShader(shader);
            glAttachShader(program, shader);
        }
        glLinkProgram(program);
        toScreen = glGetUniformLocation(program, "toScreen"), toWorld = glGetUniformLocation(program, "toWorld");
        dye = glGetUniformLocation(program, "dye");
        for (const MeshRenderer* renderer : MeshRenderer::All())
            if (renderer->mesh && !meshes.contains(renderer->mesh.Get())) Send(*renderer->mesh);
        glGenRenderbuffers(2, buffers);
        glGenFramebuffers(1, &target);
        glBindFramebuffer(GL_FRAMEBUFFER, target);
        for (int i = 0; i < 2; ++i) {
            glBindRenderbuffer(GL_RENDERBUFFER, buffers[i]);
            glRenderbufferStorage(GL_RENDERBUFFER, i ? GL_DEPTH_COMPONENT24 : GL_RGBA8, 18, 32);
            glFramebufferRenderbuffer(GL_FRAMEBUFFER, i ? GL_DEPTH_ATTACHMENT : GL_COLOR_ATTACHMENT0, GL_RENDERBUFFER,
                                      buffers[i]);
        }
    }
    void Draw(const Matrix& view) {
        glBindFramebuffer(GL_FRAMEBUFFER, target);
        glViewport(0, 0, 18, 32);
        glEnable(GL_DEPTH_TEST);
        glUseProgram(program);
        for (int pass = 0; pass < 2; ++pass) {
            glClear(GL_COLOR_BUFFER_BIT | GL_DEPTH_BUFFER_BIT);
            glUniformMatrix4fv(toScreen, 1, GL_FALSE, &view.m[0][0]);
            for (const MeshRenderer* renderer : MeshRenderer::All()) {
                const auto& [arrays, corners] = meshes[renderer->mesh.Get()];
                glBindVertexArray(arrays);
                glUniformMatrix4fv(toWorld, 1, GL_FALSE, &renderer->Owner()->ToWorld().m[0][0]);
                glUniform4f(dye, renderer->color.r, renderer->color.g, renderer->color.b, 1);
                glDrawElements(GL_TRIANGLES, corners, GL_UNSIGNED_INT, nullptr);
            }
        }
        glBindVertexArray(0);
        glDisable(GL_DEPTH_TEST);
    }

private:
    void Send(const Mesh& mesh) {
        auto& [arrays, corners] = meshes[&mesh];
        GLuint made[4];
        glGenVertexArrays(1, &arrays);
        glGenBuffers(4, made);
        glBindVertexArray(arrays);
        const auto list = [&](GLuint place, int size, const auto& from) {
            glBindBuffer(GL_ARRAY_BUFFER, made[place]);
            glBufferData(GL_ARRAY_BUFFER, GLsizeiptr(from.size() * sizeof from[0]), from.data(), GL_STATIC_DRAW);
            glEnableVertexAttribArray(place);
            glVertexAttribPointer(place, size, GL_FLOAT, GL_FALSE, 0, nullptr);
        };
        list(0, 3, mesh.vertices), list(1, 3, mesh.normals), list(2, 4, mesh.colors);
        std::vector<int> all;
        for (const auto& part : mesh.parts) all.insert(all.end(), part.begin(), part.end());
        glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, made[3]);
        glBufferData(GL_ELEMENT_ARRAY_BUFFER, GLsizeiptr(all.size() * 4), all.data(), GL_STATIC_DRAW);
        corners = int(all.size());
    }
    std::unordered_map<const Mesh*, std::pair<GLuint, int>> meshes;
    GLuint program = 0, target = 0, buffers[2]{};
    GLint toScreen = 0, toWorld = 0, dye = 0;
};

double Seconds(const std::function<void()>& work) {
    const auto begin = std::chrono::steady_clock::now();
    work();
    return std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count();
}

/// `ratio`: a frame with all its shadows, sorting and culling against the plain loop. At most 2.
void StreetOf60Cars(benchmark::State& state) {
    Street street;
    PlainLoop plain;
    const Matrix view = Camera::Main()->Projection() * Camera::Main()->View();
    double ours = 1e9, theirs = 1e9;  // the best of many, as others use this machine, too
    int frame = 0;
    for (auto _ : state) {
        street.Move(++frame);
        theirs = std::min(theirs, Seconds([&] { plain.Draw(view), glFinish(); }));
        ours = std::min(ours, Seconds([&] { Renderer::DrawFrame(), Renderer::DrawDue(), glFinish(); }));
    }
    const Renderer::Counts counts = Renderer::LastFrame();
    state.counters["ratio"] = ours / theirs;
    state.counters["calls"] = counts.meshCalls + counts.shadowCalls;
    state.counters["renderers"] = double(MeshRenderer::All().size());
    state.counters["us"] = ours * 1e6;
}
BENCHMARK(StreetOf60Cars)->Iterations(300);

/// A street where nothing happens: microseconds for finding out that it needn't be drawn.
void StreetAtRest(benchmark::State& state) {
    Street street;
    Renderer::DrawFrame();
    const int64_t before = Renderer::FramesShown();
    for (auto _ : state) Renderer::DrawFrame();
    state.counters["drawn"] = double(Renderer::FramesShown() - before);
}
BENCHMARK(StreetAtRest)->Unit(benchmark::kMicrosecond);

}  // namespace
