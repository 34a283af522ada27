#include <benchmark/benchmark.h>
#include <malloc.h>

#include <cstdlib>
#include <new>

#include "engine/app/FrameLoop.h"
#include "engine/canvas/Button.h"
#include "engine/canvas/Canvas.h"
#include "engine/canvas/Image.h"
#include "engine/canvas/Layouts.h"
#include "engine/canvas/Text.h"
#include "engine/draw/CanvasPicture.h"
#include "engine/draw/Renderer.h"
#include "engine/scene/Scenes.h"

namespace {

int64_t allocations = 0, living = 0;

struct Tree {
    std::vector<SceneObject*> objects;
    Tree() {
        SceneObject* root = SceneObject::Make("Root");
        root->Add<Canvas>();
        std::vector<uint8_t> pixels(64 * 64 * 4, 255);
        Sprite* sprite = Sprite::FromTexture(Texture::FromPixels(64, 64, pixels.data()));
        SceneObject* parent = root;
        for (int i = 0; i < 2000; ++i) {
            if (i % 20 == 0) parent = SceneObject::Make("Row", root);
            SceneObject* object = SceneObject::Make("Item", parent);
            object->SetSize({160, 40});
            object->SetAnchoredPosition({float(i % 20) * 8, float(i / 20) * 6});
            if (i % 2)
                object->Add<Text>()->SetText("Level " + std::to_string(i));
            else
                object->Add<Image>()->SetSprite(sprite);
            objects.push_back(object);
        }
        Canvas::UpdateAll();
    }
    ~Tree() {
        Scenes::Clear();
        FreeDestroyedObjects();
    }
};

/// The yardstick: the same vertices, from arrays, in one loop.
double PlainLoop(int times) {
    const std::vector<CanvasPoint> from = CanvasPicture::All().front()->points;
    std::vector<CanvasPoint> to(from.size());
    double best = 1;  // of many, as the machine may be busy
    for (int time = 0; time < times; ++time) {
        const auto begin = std::chrono::steady_clock::now();
        const float xx = 0.99f, xy = 0.1f * float(time), yx = -0.1f, yy = 0.99f, x = float(time), y = 3;
        for (size_t i = 0; i < from.size(); ++i) {
            CanvasPoint point = from[i];
            point.x = xx * from[i].x + yx * from[i].y + x;
            point.y = xy * from[i].x + yy * from[i].y + y;
            to[i] = point;
        }
        benchmark::DoNotOptimize(to.data());
        benchmark::ClobberMemory();
        best = std::min(best, std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
    }
    return best;
}

/// `ratio`: one frame's work against the plain loop. The bench fails where it costs too much.
void OneInTenMoves(benchmark::State& state) {
    Tree tree;
    int frame = 0;
    double best = 1;
    for (auto _ : state) {
        ++frame;
        const auto begin = std::chrono::steady_clock::now();
        for (size_t i = size_t(frame % 10); i < tree.objects.size(); i += 10)
            tree.objects[i]->SetAnchoredPosition({float(i % 20) * 8, float(frame % 7)});
        Canvas::UpdateAll();
        best = std::min(best, std::chrono::duration<double>(std::chrono::steady_clock::now() - begin).count());
    }
    state.counters["vertices"] = double(CanvasPicture::All().front()->points.size());
    const double plain = PlainLoop(300), ratio = best / plain;
    state.counters["ratio"] = ratio;
    if (frame > 100 && ratio > 0.8)
        state.SkipWithError(
            Format("a tenth that moves costs {0} us, a plain loop {1} us", best * 1e6, plain * 1e6).c_str());
}
BENCHMARK(OneInTenMoves)->Unit(benchmark::kMicrosecond);

/// The worst case: an object is switched on or off, so the tree is walked anew.
void OneIsSwitched(benchmark::State& state) {
    Tree tree;
    int frame = 0;
    for (auto _ : state) {
        tree.objects[1000]->SetActive(++frame % 2);
        Canvas::UpdateAll();
    }
}
BENCHMARK(OneIsSwitched)->Unit(benchmark::kMicrosecond);

/// With drawing, which is the graphics card's work here done by the processor. `allocations` must be 0.
void NothingChanges(benchmark::State& state) {
    Renderer::Start(720, 1280);
    Tree tree;
    const auto frame = [] {
        Canvas::UpdateAll();
        Renderer::DrawFrame();
        Renderer::DrawDue();
    };
    frame();
    const int64_t before = allocations;
    for (auto _ : state) frame();
    state.counters["allocations"] = double(allocations - before);
}
BENCHMARK(NothingChanges)->Unit(benchmark::kMicrosecond);

/// A window of 300 objects opens and closes. `left` bytes after 200 times must be 0.
void WindowsComeAndGo(benchmark::State& state) {
    SceneObject* root = SceneObject::Make("Root");
    root->Add<Canvas>();
    SceneObject* window = SceneObject::Make("Window");
    for (int i = 0; i < 100; ++i) {
        SceneObject* row = SceneObject::Make("Row", window);
        row->SetSize({200, 40});
        row->Add<Image>();
        row->Add<Button>();
        SceneObject::Make("Icon", row)->Add<Image>()->OwnMaterial();
        SceneObject::Make("Text", row)->Add<Text>()->SetText("Row " + std::to_string(i));
    }
    window->Add<RowLayout>()->vertical = true;
    window->SetActive(false);
    const auto openAndClose = [&] {
        SceneObject* copy = window->Copy(root);
        copy->SetActive(true);
        FrameLoop::Step();
        Destroy(copy);
        FrameLoop::Step();
    };
    for (int i = 0; i < 3; ++i) openAndClose();
    const int64_t before = living;
    for (auto _ : state) openAndClose();
    state.counters["left"] = double(living - before);
    Scenes::Clear();
    FreeDestroyedObjects();
}
BENCHMARK(WindowsComeAndGo)->Unit(benchmark::kMicrosecond)->Iterations(200);

}  // namespace

void* operator new(size_t size) {
    void* memory = std::malloc(size);
    if (!memory) throw std::bad_alloc();
    ++allocations;
    living += int64_t(malloc_usable_size(memory));
    return memory;
}
void operator delete(void* memory) noexcept {
    living -= int64_t(malloc_usable_size(memory));
    std::free(memory);
}
void operator delete(void* memory, size_t) noexcept { operator delete(memory); }
