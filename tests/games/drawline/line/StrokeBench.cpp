// A stroke of 300 pieces among 60 obstacles: each sample shall cost less than 0.2 ms, the fall of the whole line less
// than 4 ms. "Sample" takes all 300 together. The yardstick beside them is a thousand plain sums of square roots, for
// machines of another speed.
#include <benchmark/benchmark.h>

#include "engine/app/FrameLoop.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/Scenes.h"
#include "games/drawline/line/Line.h"
#include "games/drawline/line/StrokeGuide.h"

namespace Proj_Quib {
namespace {

constexpr int pieces = 300, obstacles = 60;

void MakeObstacles() {
    for (int i = 0; i < obstacles; ++i) {
        SceneObject* block = SceneObject::Make("Block");
        block->SetLocalPosition({static_cast<float>(i % 10) * 1.2f - 6, static_cast<float>(i / 10) * 1.5f - 6, 0});
        block->Add<BoxShape2D>()->size = {0.5f, 0.3f};
    }
    FrameLoop::Step(0.02f);
}

/// A wave that meets many of them.
Vec2 Finger(int i) { return {static_cast<float>(i) * 0.04f - 6, 3 * std::sin(static_cast<float>(i) * 0.15f) - 2}; }

void Sample(benchmark::State& state) {
    MakeObstacles();
    StrokeGuide guide;
    for (auto _ : state) {
        Line* line = Line::Make(nullptr);
        Vec2 last = guide.Free(Finger(0));
        for (int i = 1; i <= pieces; ++i) {
            const Vec2 next = guide.Slide(last, Finger(i));
            line->AddPiece(last, next);
            last = next;
        }
        state.PauseTiming();
        DestroyNow(line->Owner());
        FreeDestroyedObjects();
        state.ResumeTiming();
    }
    Scenes::Clear();
}

void Fall(benchmark::State& state) {
    Log::SetEcho(false);  // there are no tables for the dust that flies up
    MakeObstacles();
    for (auto _ : state) {
        state.PauseTiming();
        Line* line = Line::Make(nullptr);
        for (int i = 1; i <= pieces; ++i) line->AddPiece(Finger(i - 1), Finger(i));
        FrameLoop::Step(0.02f);
        state.ResumeTiming();
        line->Fall();
        Physics2D::Step();  // in which the pieces become one body
        state.PauseTiming();
        DestroyNow(line->Owner());
        FreeDestroyedObjects();
        state.ResumeTiming();
    }
    Scenes::Clear();
}

void Yardstick(benchmark::State& state) {
    for (auto _ : state) {
        double sum = 0;
        for (int i = 0; i < 1000; ++i) benchmark::DoNotOptimize(sum += std::sqrt(i));
    }
}

BENCHMARK(Sample)->Unit(benchmark::kMillisecond);
BENCHMARK(Fall)->Unit(benchmark::kMillisecond);
BENCHMARK(Yardstick)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Proj_Quib
