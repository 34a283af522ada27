#include <benchmark/benchmark.h>

#include "engine/scene/Scenes.h"
#include "engine/tween/Tween.h"

namespace {

Routine Wait100Seconds() { co_await Seconds(1e9); }

/// One frame of 10,000 running tweens and 1,000 waiting routines; it must stay below a millisecond.
void TweensAndRoutines(benchmark::State& state) {
    Scope scope;
    for (int i = 0; i < 10000; ++i) MoveLocalTo(SceneObject::Make("object"), {1, 2, 3}, 1).SetLoops(-1, Loop::Yoyo);
    for (int i = 0; i < 1000; ++i) scope.Start(Wait100Seconds());
    for (auto _ : state) {
        Clock::I().Advance(1.f / 60);
        RoutineScheduler::StepFrame();
        Tween::StepAll();
    }
    Tween::Clear();
    Scenes::Clear();
    FreeDestroyedObjects();
}
BENCHMARK(TweensAndRoutines)->Unit(benchmark::kMillisecond);

}  // namespace
