#include "engine/tween/Tween.h"

#include "engine/scene/SceneObject.h"
#include "engine/tween/TweenState.h"

namespace engine {

namespace {

std::vector<std::shared_ptr<Tween::State>>& Running() {
    static auto& list = *new std::vector<std::shared_ptr<Tween::State>>;
    return list;
}

void Enlist(const std::shared_ptr<Tween::State>& state) {
    if (!std::exchange(state->listed, true)) Running().push_back(state);
}

}  // namespace

// --- making ---

Tween Tween::Make(Object* target, std::unique_ptr<Motion> motion, float seconds) {
    Tween tween;
    tween.state = std::make_shared<State>();
    tween.state->motion = std::move(motion);
    tween.state->duration = std::max(0.f, seconds);
    tween.state->target = target;
    tween.state->hasTarget = target != nullptr;
    Enlist(tween.state);
    return tween;
}

Tween Tween::To(std::function<float()> get, std::function<void(float)> set, float end, float seconds) {
    return MakeValueTween<float>(nullptr, std::move(get), std::move(set), end, seconds);
}
Tween Tween::To(std::function<Vec2()> get, std::function<void(Vec2)> set, Vec2 end, float seconds) {
    return MakeValueTween<Vec2>(nullptr, std::move(get), std::move(set), end, seconds);
}
Tween Tween::To(std::function<Vec3()> get, std::function<void(Vec3)> set, Vec3 end, float seconds) {
    return MakeValueTween<Vec3>(nullptr, std::move(get), std::move(set), end, seconds);
}
Tween Tween::To(std::function<Color()> get, std::function<void(Color)> set, Color end, float seconds) {
    return MakeValueTween<Color>(nullptr, std::move(get), std::move(set), end, seconds);
}
Tween Tween::Run(std::function<void(float)> step, float seconds) {
    return MakeValueTween<float>(
        nullptr, [] { return 0.f; }, std::move(step), 1.f, seconds);
}
Tween Tween::Call(std::function<void()> call, float seconds) {
    Tween tween = Make(nullptr, nullptr, seconds);
    tween.OnComplete(std::move(call));
    return tween;
}

// --- settings; on an empty tween they do nothing ---

Tween& Tween::SetEase(Ease ease) {
    if (state) state->ease = ease;
    return *this;
}
Tween& Tween::SetEase(std::function<float(float)> curve) {
    if (state) state->Own().curve = std::move(curve);
    return *this;
}
Tween& Tween::SetDelay(float seconds) {
    if (state) state->delay = std::max(0.f, seconds);
    return *this;
}
Tween& Tween::SetLoops(int count, Loop loop) {
    if (state) state->loops = count < 0 ? -1 : std::max(1, count), state->loop = loop;
    return *this;
}
Tween& Tween::SetRest(float patience) {
    if (state) state->patience = patience;
    return *this;
}
Tween& Tween::SetUnscaled(bool unscaled) {
    if (state) state->unscaled = unscaled;
    return *this;
}
Tween& Tween::SetPaused(bool paused) {
    if (state) state->paused = paused;
    return *this;
}
Tween& Tween::SetKept(bool kept) {
    if (state) state->kept = kept;
    return *this;
}
Tween& Tween::SetFrom(bool from) {
    if (state && state->motion && from && !state->Orphaned()) state->motion->TurnRound();
    return *this;
}
Tween& Tween::SetRelative(bool relative) {
    if (state && state->motion) state->motion->relative = relative;
    return *this;
}
Tween& Tween::Under(Object* owner) {
    if (state) state->owner = owner, state->hasOwner = true;
    return *this;
}
Tween& Tween::Under(Scope& scope) {
    if (state) state->life = scope.Token();
    return *this;
}
Tween& Tween::OnBegin(std::function<void()> call) {
    if (state) state->Own().begin = std::move(call);
    return *this;
}
Tween& Tween::OnStep(std::function<void()> call) {
    if (state) state->Own().step = std::move(call);
    return *this;
}
Tween& Tween::OnLoop(std::function<void()> call) {
    if (state) state->Own().loop = std::move(call);
    return *this;
}
Tween& Tween::OnComplete(std::function<void()> call) {
    if (state) state->Own().complete = std::move(call);
    return *this;
}

// --- while it runs ---

void Tween::Stop() {
    if (state && state->running) state->End(false);
}

void Tween::Complete() {
    const auto kept = state;                                  // the completion may let go of this very tween
    if (!kept || !kept->running || kept->completing) return;  // a setter may ask for it again
    if (kept->loops < 0 || kept->Orphaned()) return kept->End(false);
    const uint32_t now = kept->run;
    kept->completing = true;
    Guarded("tween", [&] { kept->Seek(kept->Total(), true); });
    kept->completing = false;
    if (kept->run == now) kept->End(true);
}

void Tween::Pause() { SetPaused(true); }
void Tween::Play() { SetPaused(false); }

void Tween::Restart() {
    if (!state || state->nested || (!state->running && !state->kept)) return;
    State& tween = *state;
    tween.Interrupt();
    tween.position = tween.waited = 0;
    tween.lap = 0;
    tween.paused = false;
    tween.running = true;
    tween.madeIn = Clock::I().frame;
    if (tween.begun && tween.motion && !tween.Orphaned()) {
        tween.motion->Rewind(Loop::Restart);
        Guarded("tween", [&] { tween.Show(0); });
    }
    Enlist(state);
}

void Tween::ChangeEnd(Vec3 end) {
    if (!state || !state->motion) return;
    state->motion->ChangeEnd(end);
    state->Interrupt();
    state->begun = false;
    state->position = 0;
    state->lap = 0;
}

bool Tween::Playing() const { return state && state->running && !state->paused; }
bool Tween::Alive() const { return state && (state->running || (state->kept && state->motion)); }
float Tween::Elapsed() const {
    return state ? static_cast<float>(state->position - static_cast<double>(state->duration) * state->lap) : 0;
}

Wait Tween::operator co_await() const {
    return Until([state = state] { return !state || !state->running; });
}

void Tween::StopAll(Object* target, bool complete) {
    if (!target) return;
    for (const auto& state : std::vector(Running())) {
        const auto* component = dynamic_cast<const Component*>(state->target.Get());
        const Object* carrier = component ? static_cast<const Object*>(component->Owner()) : nullptr;
        if (!state->running || (state->target != target && state->owner != target && carrier != target)) continue;
        Tween tween;
        tween.state = state;
        complete ? tween.Complete() : tween.Stop();
    }
}

void Tween::StepAll() {
    auto& list = Running();
    const size_t end = list.size();  // those made while this runs begin in the next frame
    for (size_t i = 0; i < end; ++i) {
        State* tween = list[i].get();
        if (tween->running && !Guarded("tween", [tween] { tween->Step(); }) && tween->running) tween->End(false);
    }
    size_t kept = 0;
    for (auto& state : list) {
        if (state->running) {
            if (&list[kept] != &state) list[kept] = std::move(state);
            ++kept;
            continue;
        }
        state->listed = false;
        if (state->kept || state->nested) continue;
        state->motion.reset();  // what its callbacks hold is let go, though somebody may still know the tween
        state->calls.reset();
    }
    list.resize(kept);
}

void Tween::Clear() {
    for (const auto& state : std::exchange(Running(), {})) {
        state->listed = false;
        state->End(false);
    }
}

size_t Tween::RunningCount() {
    return static_cast<size_t>(
        std::count_if(Running().begin(), Running().end(), [](const auto& state) { return state->running; }));
}

}  // namespace engine
