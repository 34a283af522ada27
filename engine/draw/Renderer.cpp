#include "engine/draw/Renderer.h"

#include <EGL/egl.h>
#include <EGL/eglext.h>
#include <GLES3/gl3.h>
#include <png.h>
#include <SDL.h>

#include "engine/device/Device.h"
#include "engine/draw/Camera.h"
#include "engine/draw/CanvasPainter.h"
#include "engine/draw/Gpu.h"
#include "engine/draw/MeshPainter.h"
#include "engine/draw/MeshRenderer.h"
#include "engine/draw/Quality.h"
#include "engine/draw/Shown.h"
#include "engine/scene/SceneObject.h"

namespace engine {

namespace {

struct State {
    int context = 0, contexts = 0;
    SDL_Window* window = nullptr;
    SDL_GLContext windowContext = nullptr;
    EGLDisplay display = EGL_NO_DISPLAY;
    EGLContext offScreen = EGL_NO_CONTEXT;
    EGLSurface surface = EGL_NO_SURFACE;
    std::shared_ptr<TextureData> screen;  // what is drawn into; the window shows it
    Renderer::Counts counts;
    bool due = false;  // a frame that is drawn when somebody asks for it
    Shown::Sum seen;   // of the last frame
    int64_t framesShown = 0;
    /// Where the processor draws, smooth edges cost more than all else: what moves does without them, and gets them in
    /// the first frame in which it rests.
    bool hasty = false;
};

State& All() {
    static auto& state = *new State;
    return state;
}

bool OpenOffScreen(State& state) {
    const char* known = eglQueryString(EGL_NO_DISPLAY, EGL_EXTENSIONS);
    if (known && std::strstr(known, "EGL_MESA_platform_surfaceless"))
        state.display =
            eglGetPlatformDisplay(EGL_PLATFORM_SURFACELESS_MESA, reinterpret_cast<void*>(EGL_DEFAULT_DISPLAY), nullptr);
    if (state.display == EGL_NO_DISPLAY || !eglInitialize(state.display, nullptr, nullptr)) {
        state.display = eglGetDisplay(EGL_DEFAULT_DISPLAY);
        if (state.display == EGL_NO_DISPLAY || !eglInitialize(state.display, nullptr, nullptr)) return false;
    }
    eglBindAPI(EGL_OPENGL_ES_API);
    const EGLint wanted[] = {EGL_SURFACE_TYPE, EGL_PBUFFER_BIT, EGL_RENDERABLE_TYPE, EGL_OPENGL_ES3_BIT, EGL_NONE};
    const EGLint version[] = {EGL_CONTEXT_MAJOR_VERSION, 3, EGL_NONE};
    EGLConfig config = nullptr;
    EGLint count = 0;
    if (!eglChooseConfig(state.display, wanted, &config, 1, &count) || count == 0) return false;
    state.offScreen = eglCreateContext(state.display, config, EGL_NO_CONTEXT, version);
    if (state.offScreen == EGL_NO_CONTEXT) return false;
    const char* extensions = eglQueryString(state.display, EGL_EXTENSIONS);
    if (!extensions || !std::strstr(extensions, "EGL_KHR_surfaceless_context")) {
        const EGLint small[] = {EGL_WIDTH, 16, EGL_HEIGHT, 16, EGL_NONE};
        state.surface = eglCreatePbufferSurface(state.display, config, small);
    }
    return eglMakeCurrent(state.display, state.surface, state.surface, state.offScreen);
}

void MakeScreen(State& state) {
    const Vec2 size = Device::ScreenSize() * (Device::RenderScale() * Quality::OfScreen().detail);
    const int width = std::clamp(int(std::lround(size.x)), 1, 8192),
              height = std::clamp(int(std::lround(size.y)), 1, 8192);
    if (state.screen && state.screen->width == width && state.screen->height == height) return;
    state.screen = std::make_shared<TextureData>();
    state.screen->width = width, state.screen->height = height;
    state.screen->target = true;
}

const std::vector<CanvasPicture*>& CanvasesFor(const Camera* camera) {
    static auto& seen = *new std::vector<CanvasPicture*>;  // kept for its memory
    seen.clear();
    for (CanvasPicture* canvas : CanvasPicture::All())
        if (canvas->inWorld ? camera && camera->layers >> canvas->sceneLayer & 1 : canvas->camera.Get() == camera)
            seen.push_back(canvas);
    return seen;
}

void DrawInto(TextureData& target, Camera& camera, unsigned framebuffer) {
    const auto& canvases = CanvasesFor(&camera);
    const bool inSpace = !WorldGraphic::AllShown().empty() ||
                         std::any_of(canvases.begin(), canvases.end(), [](auto* canvas) { return canvas->inWorld; });
    if (inSpace && framebuffer == target.framebuffer) target.GiveDepth();
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, target.width, target.height);
    const bool overlay = camera.base && camera.base != &camera;
    glDepthMask(GL_TRUE);
    const Color back = camera.background;
    glClearColor(back.r * back.a, back.g * back.a, back.b * back.a, back.a);
    glClear(GL_DEPTH_BUFFER_BIT | (camera.clears && !overlay ? GL_COLOR_BUFFER_BIT : 0));
    const Matrix view = camera.Projection() * camera.View();
    MeshPainter::Draw(camera);
    CanvasPainter::Draw(canvases, view, {float(target.width), float(target.height)}, framebuffer);
}

TextureData& TargetOf(const Camera& camera, State& state) {
    const Camera* at = &camera;
    for (int depth = 0; !at->target && at->base && depth < 8; ++depth) at = at->base.Get();
    return at->target ? *at->target->Data() : *state.screen;
}

/// Into the screen or the camera's own picture. What adds to an older picture goes on in that one.
void DrawCameraInto(Camera& camera, State& state, bool smooth) {
    TextureData& target = TargetOf(camera, state);
    if (&target != state.screen.get()) smooth = smooth && camera.clears && !camera.base;
    DrawInto(target, camera, target.Framebuffer(smooth));
    if (smooth && &target != state.screen.get()) target.Resolve();
}

/// All that the next frame is made of, but for what tells of its changes itself.
Shown::Sum SumUp() {
    Shown::Sum sum;
    sum.Add(Shown::Changes(), Device::ScreenSize(), Device::RenderScale(), &Quality::Now(), &Quality::OfScreen());
    for (const Camera* camera : Camera::InOrder()) {
        sum.Add(camera, camera->Projection(), camera->View(), camera->layers, camera->clears, camera->background,
                camera->target.Get(), camera->base.Get());
        // One that adds to its picture must not miss a frame.
        if (camera->target && !camera->clears) sum.Add(Clock::I().frame);
    }
    for (const CanvasPicture* canvas : CanvasPicture::All()) canvas->SumUp(sum);
    MeshPainter::SumUp(sum);
    return sum;
}

bool WritePng(const std::string& path, int width, int height, const std::vector<uint8_t>& rgba) {
    png_image image{};
    image.version = PNG_IMAGE_VERSION;
    image.width = png_uint_32(width), image.height = png_uint_32(height);
    image.format = PNG_FORMAT_RGBA;
    if (png_image_write_to_file(&image, path.c_str(), 0, rgba.data(), 0, nullptr)) return true;
    Log::Error("picture " + path + " can't be written: " + image.message);
    return false;
}

}  // namespace

int Gpu::Context() { return All().context; }

void Renderer::PrepareWindow() {
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_PROFILE_MASK, SDL_GL_CONTEXT_PROFILE_ES);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MAJOR_VERSION, 3);
    SDL_GL_SetAttribute(SDL_GL_CONTEXT_MINOR_VERSION, 0);
    SDL_GL_SetAttribute(SDL_GL_DOUBLEBUFFER, 1);
}

bool Renderer::Start(int width, int height, void* window) {
    State& state = All();
    Stop();
    if (window) {
        state.window = static_cast<SDL_Window*>(window);
        state.windowContext = SDL_GL_CreateContext(state.window);
        if (!state.windowContext) {
            Log::Error(std::string("no graphics context for the window: ") + SDL_GetError());
            state.window = nullptr;
            return false;
        }
        SDL_GL_SetSwapInterval(1);
    } else if (!OpenOffScreen(state)) {
        Log::Error("no graphics context off screen (EGL error " + std::to_string(eglGetError()) +
                   "): nothing can be drawn");
        Stop();
        return false;
    }
    state.context = ++state.contexts;
    const auto* card = reinterpret_cast<const char*>(glGetString(GL_RENDERER));
    CanvasPicture::mixes =
        !card || !(std::strstr(card, "llvmpipe") || std::strstr(card, "softpipe") || std::strstr(card, "SwiftShader"));
    Resize(width, height);
    return true;
}

void Renderer::Stop() {
    State& state = All();
    state.screen = nullptr;
    state.context = 0;
    if (state.windowContext) SDL_GL_DeleteContext(state.windowContext);
    if (state.display != EGL_NO_DISPLAY) {
        eglMakeCurrent(state.display, EGL_NO_SURFACE, EGL_NO_SURFACE, EGL_NO_CONTEXT);
        if (state.surface != EGL_NO_SURFACE) eglDestroySurface(state.display, state.surface);
        if (state.offScreen != EGL_NO_CONTEXT) eglDestroyContext(state.display, state.offScreen);
        eglTerminate(state.display);
    }
    const int contexts = state.contexts;
    state = {};
    state.contexts = contexts;
}

bool Renderer::Running() { return All().context != 0; }

void Renderer::Resize(int width, int height) {
    const Vec2 size{float(width), float(height)};
    if (!(Device::ScreenSize() == size)) Device::SetScreen(size, {0, 0, size.x, size.y});
}

void Renderer::DrawCamera(Camera& camera) {
    if (!Running()) return;
    DrawDue();
    MakeScreen(All());
    MeshPainter::Prepare({&camera});
    DrawCameraInto(camera, All(), false);
}

void Renderer::DrawFrame() {
    State& state = All();
    if (!Running()) return;
    TextureData::BringSome(0.004);
    const Shown::Sum sum = SumUp();
    const bool rests = sum == std::exchange(state.seen, sum);
    if (rests && !state.hasty) return;
    if (!rests) ++state.framesShown;
    state.hasty = !rests && (state.window || asInWindow) && !CanvasPicture::mixes && !WorldGraphic::AllShown().empty();
    state.due = true;
    // A camera that adds to its picture must not miss a frame.
    const auto& cameras = Camera::InOrder();
    if (state.window || std::any_of(cameras.begin(), cameras.end(),
                                    [](const Camera* camera) { return camera->target && !camera->clears; }))
        DrawDue();
}

void Renderer::DrawDue() {
    State& state = All();
    if (!state.due) return;
    state.due = false;
    MakeScreen(state);
    CanvasPainter::batches = CanvasPainter::vertices = 0;
    MeshPainter::counts = {};
    MeshPainter::Prepare(Camera::InOrder());
    TextureData& screen = *state.screen;
    const bool smooth = !state.hasty && !WorldGraphic::AllShown().empty();
    const unsigned framebuffer = screen.Framebuffer(smooth);
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glClearColor(0, 0, 0, 1);
    glClear(GL_COLOR_BUFFER_BIT);
    for (Camera* camera : Camera::InOrder()) DrawCameraInto(*camera, state, smooth);

    // Canvases without a camera lie over everything.
    glBindFramebuffer(GL_FRAMEBUFFER, framebuffer);
    glViewport(0, 0, screen.width, screen.height);
    const Vec2 pixels{float(screen.width), float(screen.height)};
    const float half = 5 * pixels.x / pixels.y;
    CanvasPainter::Draw(CanvasesFor(nullptr), Matrix::Orthographic(-half, half, -5, 5, -1000, 1000), pixels,
                        framebuffer);
    if (smooth) screen.Resolve();
    state.counts.batches = CanvasPainter::batches;
    state.counts.vertices = CanvasPainter::vertices;
    state.counts.meshCalls = MeshPainter::counts.calls;
    state.counts.shadowCalls = MeshPainter::counts.shadowCalls;
    state.counts.triangles = MeshPainter::counts.triangles;
    state.counts.meshesRebuilt = CanvasPicture::rebuilt;

    if (!state.window) return;
    int width = 0, height = 0;
    SDL_GL_GetDrawableSize(state.window, &width, &height);
    glBindFramebuffer(GL_READ_FRAMEBUFFER, screen.framebuffer);
    glBindFramebuffer(GL_DRAW_FRAMEBUFFER, 0);
    const bool sameSize = width == screen.width && height == screen.height;
    glBlitFramebuffer(0, 0, screen.width, screen.height, 0, 0, width, height, GL_COLOR_BUFFER_BIT,
                      sameSize ? GL_NEAREST : GL_LINEAR);
    SDL_GL_SwapWindow(state.window);
}

std::vector<uint8_t> Renderer::ReadScreen() {
    State& state = All();
    if (!Running()) return {};
    DrawDue();
    MakeScreen(state);
    state.screen->Ready();
    return Gpu::ReadPixels(state.screen->framebuffer, state.screen->width, state.screen->height);
}

bool Renderer::SavePicture(const std::string& path) {
    const std::vector<uint8_t> pixels = ReadScreen();
    if (pixels.empty()) {
        Log::Error("picture " + path + " not written: there is no graphics context");
        return false;
    }
    return WritePng(path, All().screen->width, All().screen->height, pixels);
}

int64_t Renderer::FramesShown() { return All().framesShown; }

Renderer::Card Renderer::Facts() {
    Card card;
    if (!Running()) return card;
    const auto text = [](GLenum name) {
        const auto* found = reinterpret_cast<const char*>(glGetString(name));
        return std::string(found ? found : "");
    };
    const auto number = [](GLenum name) {
        GLint found = 0;
        glGetIntegerv(name, &found);
        return int(found);
    };
    card = {text(GL_RENDERER), text(GL_VENDOR), text(GL_VERSION)};
    card.mostTexture = number(GL_MAX_TEXTURE_SIZE);
    card.mostCube = number(GL_MAX_CUBE_MAP_TEXTURE_SIZE);
    card.mostTargets = number(GL_MAX_DRAW_BUFFERS);
    card.mostSamples = number(GL_MAX_SAMPLES);
    return card;
}

Renderer::Counts Renderer::LastFrame() {
    DrawDue();
    return All().counts;
}

namespace {
std::vector<std::string>& LayerNames() {
    static auto& names = *new std::vector<std::string>{"Default"};
    return names;
}
}  // namespace

void SortingLayers::Set(std::vector<std::string> names) {
    std::erase(names, "Default");
    names.insert(names.begin(), "Default");
    LayerNames() = std::move(names);
}

int SortingLayers::Find(std::string_view name) {
    const auto& names = LayerNames();
    const auto found = std::find(names.begin(), names.end(), name);
    return found == names.end() ? 0 : int(found - names.begin());
}

const std::string& SortingLayers::Name(int place) {
    const auto& names = LayerNames();
    return names[place >= 0 && size_t(place) < names.size() ? size_t(place) : 0];
}

}  // namespace engine
