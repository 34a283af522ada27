#include <benchmark/benchmark.h>

#include "engine/anim/ClipPlayer.h"
#include "engine/app/FrameLoop.h"
#include "engine/device/Files.h"
#include "engine/scene/Scenes.h"

namespace {

/// Small people built like those of the games, without their looks.
void People(benchmark::State& state, const char* clip) {
    const auto text = Files::Read("content/common/Anim/Person.anim.json");
    if (!text) return state.SkipWithError("run it from the project's folder");
    const Ref<AnimationClip> clips = AnimationClip::FromJson(*text);
    for (int i = 0; i < 200; ++i) {
        SceneObject* figure = SceneObject::Make("Figure", SceneObject::Make("Person"));
        SceneObject* body = SceneObject::Make("Body", figure);
        SceneObject::Make("Hat", SceneObject::Make("Head", body));
        for (const char* arm : {"ArmLeft", "ArmRight"}) SceneObject::Make(arm, body);
        for (const char* leg : {"LegLeft", "LegRight"}) SceneObject::Make(leg, figure);
        auto* player = figure->Add<ClipPlayer>();
        player->clips = {clips};
        player->blend = 0.14f, player->varied = true;
        if (*clip) player->Play(clip);
        auto* states = figure->Add<ClipStates>();
        // As many as those of the games' people have.
        for (int change = 0; *clip && change < 18; ++change)
            states->changes.push_back(
                {change < 3 ? "" : "Walk", "Wave", {{change % 2 ? "greets" : "is_angry"}}, false});
        states->SetState(clip);
    }
    for (auto _ : state) FrameLoop::Step(1 / 60.f);
    Scenes::Clear();
    DestroyNow(clips);
    FreeDestroyedObjects();
}

void TwoHundredWalk(benchmark::State& state) { People(state, "Walk"); }
BENCHMARK(TwoHundredWalk)->Unit(benchmark::kMicrosecond);
void TwoHundredWait(benchmark::State& state) { People(state, "Wait"); }
BENCHMARK(TwoHundredWait)->Unit(benchmark::kMicrosecond);
void TwoHundredThatDontMove(benchmark::State& state) { People(state, ""); }
BENCHMARK(TwoHundredThatDontMove)->Unit(benchmark::kMicrosecond);

}  // namespace
