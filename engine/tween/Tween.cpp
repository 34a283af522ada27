#include "engine/tween/Tween.h"

#include "engine/scene/SceneObject.h"
#include "engine/tween/TweenState.h"

namespace engine {

struct Tween::State {
    struct Calls {
        Delegate<> begin, step, loop, complete;
        std::function<float(float)> curve;
    };

    std::unique_ptr<Motion> motion;
    std::unique_ptr<Calls> calls;
    Ref<Object> target, owner;
    Lifetime life;
    double position = 0;  // seconds, without the delay
    float duration = 0, delay = 0, waited = 0;
    int loops = 1, lap = 0, lapsBefore = 0;
    uint32_t run = 0;  // another one after each stop, end or restart: whoever called a callback sees it and leaves
    int64_t madeIn = Clock::I().frame;
    Ease ease = Ease::OutQuad;
    Loop loop = Loop::Restart;
    bool hasTarget = false, hasOwner = false;
    bool running = true, listed = false, nested = false, begun = false;
    bool paused = false, kept = false, unscaled = false, completing = false;

    Calls& Own() {
        if (!calls) calls = std::make_unique<Calls>();
        return *calls;
    }
    void Tell(Delegate<> Calls::*which, const char* name) {
        if (!calls || !(calls.get()->*which)) return;
        Guarded(name, [&] { (calls.get()->*which)(); });
    }
    bool Orphaned() const { return (hasTarget && !target) || (hasOwner && !owner) || life.Over(); }
    double Total() const { return loops < 0 ? std::numeric_limits<double>::infinity() : static_cast<double>(duration) * loops; }

    void Show(float part) {
        if (loop == Loop::Yoyo && lap % 2) part = 1 - part;
        const float eased = calls && calls->curve ? calls->curve(part) : EaseAt(ease, part);
        if (motion) motion->Apply(eased, loop == Loop::Add ? lapsBefore + lap : lapsBefore);
    }

    /// Shows the moment `to`; each round on the way is played to its end.
    void Seek(double to, bool quiet) {
        const uint32_t now = run;
        if (motion) motion->quiet = quiet;
        if (!begun) {
            begun = true;
            if (!quiet) Tell(&Calls::begin, "tween begin");
            if (run != now) return;
            if (motion) motion->Begin();
        }
        position = to;
        const bool atEnd = to >= Total();
        const double laps = duration > 0 ? to / duration : 0;
        const int there = atEnd ? loops - 1 : static_cast<int>(std::min(laps, 1e9));
        constexpr int mostShown = 100;  // after a very long frame the rounds before these don't matter
        if (there - lap > mostShown) lap = there - mostShown;
        while (lap != there) {
            const bool forward = lap < there;
            Show(forward ? 1 : 0);
            if (run != now) return;
            lap += forward ? 1 : -1;
            if (motion && loop != Loop::Yoyo) forward ? motion->Rewind(loop) : motion->ToEnd();
            if (!quiet) Tell(&Calls::loop, "tween loop");
            if (run != now) return;
        }
        Show(atEnd ? 1 : static_cast<float>(laps - lap));
        if (run == now && !quiet) Tell(&Calls::step, "tween step");
    }

    void End(bool complete) {
        running = false;
        ++run;
        if (complete) Tell(&Calls::complete, "tween completion");
    }

    void Step() {
        if (Orphaned()) return End(false);
        if (paused) return;
        const Clock& clock = Clock::I();
        float passed = madeIn == clock.frame ? 0 : unscaled ? clock.unscaledDelta : clock.delta;
        if (waited < delay) {
            waited += passed;
            if (waited < delay) return;
            passed = waited - delay;
            waited = delay;
        }
        const uint32_t now = run;
        const double total = Total(), to = position + passed;
        const bool ends = to >= total - 1e-6;
        Seek(ends ? total : to, false);
        if (ends && run == now) End(true);
    }
};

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
    return MakeValueTween<float>(nullptr, [] { return 0.f; }, std::move(step), 1.f, seconds);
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
    const auto kept = state;  // the completion may let go of this very tween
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
    ++tween.run;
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
    ++state->run;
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
    return static_cast<size_t>(std::count_if(Running().begin(), Running().end(), [](const auto& state) { return state->running; }));
}

// --- sequences ---

namespace {

struct SequenceMotion final : Tween::Motion {
    struct Item {
        double at;
        std::shared_ptr<Tween::State> tween;
        bool done = false;
        double End() const { return at + tween->Total(); }
    };
    std::vector<Item> items;  // by their beginning
    double was = -1, length = 0, lastAt = 0;

    void Add(double at, std::shared_ptr<Tween::State> tween) {
        at = std::max(0., at) + tween->delay;
        if (tween->loops < 0) tween->loops = 1;  // nothing could follow an endless one
        tween->running = false;
        tween->nested = true;
        const auto place = std::upper_bound(items.begin(), items.end(), at, [](double at, const Item& item) { return at < item.at; });
        length = std::max(length, at + tween->Total());
        items.insert(place, {at, std::move(tween)});
    }

    void Apply(float part, int) override {
        const double now = part >= 1 ? length : std::max(0.f, part) * length;
        const double before = std::exchange(was, now);
        if (now >= before) {
            for (size_t i = 0; i < items.size() && items[i].at <= now; ++i) Forward(items[i], now);
        } else {
            for (size_t i = items.size(); i-- > 0;)
                if (items[i].at <= before && items[i].End() > now) Back(items[i], now);
        }
    }

    void Forward(Item& item, double now) {
        if (item.done || item.tween->Orphaned()) return;
        item.done = now >= item.End();
        const auto tween = item.tween;
        tween->Seek(item.done ? tween->Total() : now - item.at, quiet);
        if (item.done && !quiet) tween->Tell(&Tween::State::Calls::complete, "tween completion");
    }

    void Back(Item& item, double now) {
        if (item.tween->Orphaned()) return;
        const bool isCall = !item.tween->motion && item.done;
        item.done = false;
        const auto tween = item.tween;
        tween->Seek(std::max(0., now - item.at), quiet);
        if (isCall && !quiet) tween->Tell(&Tween::State::Calls::complete, "tween completion");
    }

    void Rewind(Loop loop) override {
        for (size_t i = items.size(); i-- > 0;) {
            Tween::State& tween = *items[i].tween;
            items[i].done = false;
            if (!tween.begun || tween.Orphaned()) continue;
            if (loop == Loop::Add) {
                tween.lapsBefore += tween.loop == Loop::Yoyo ? 0 : tween.loop == Loop::Add ? tween.loops : 1;
                tween.lap = 0;
            } else {
                tween.Seek(0, true);
            }
        }
        was = -1;
    }

    void ToEnd() override {
        for (Item& item : items) {
            if (!item.tween->Orphaned()) item.tween->Seek(item.tween->Total(), true);
            item.done = true;
        }
        was = length;
    }
};

SequenceMotion& ItemsOf(const std::shared_ptr<Tween::State>& state) { return static_cast<SequenceMotion&>(*state->motion); }

}  // namespace

Sequence::Sequence() : Tween(Make(nullptr, std::make_unique<SequenceMotion>(), 0)) { state->ease = Ease::Linear; }

Sequence& Sequence::Insert(float at, Tween tween) {
    if (!tween.state || !tween.state->running || !state->motion) return *this;
    SequenceMotion& motion = ItemsOf(state);
    motion.lastAt = at;
    motion.Add(at, tween.state);
    state->duration = static_cast<float>(motion.length);
    return *this;
}

Sequence& Sequence::Append(Tween tween) { return Insert(state->duration, std::move(tween)); }
Sequence& Sequence::Join(Tween tween) {
    return Insert(state->motion ? static_cast<float>(ItemsOf(state).lastAt) : 0, std::move(tween));
}

Sequence& Sequence::AppendWait(float seconds) {
    if (!state->motion) return *this;
    SequenceMotion& motion = ItemsOf(state);
    motion.lastAt = motion.length;
    motion.length += std::max(0.f, seconds);
    state->duration = static_cast<float>(motion.length);
    return *this;
}

Sequence& Sequence::InsertCall(float at, std::function<void()> call) { return Insert(at, Call(std::move(call), 0)); }
Sequence& Sequence::AppendCall(std::function<void()> call) { return InsertCall(state->duration, std::move(call)); }

}  // namespace engine
