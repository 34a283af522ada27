#include "engine/tween/TweenState.h"

#include "engine/input/Input.h"

namespace engine {

void Tween::State::Tell(Delegate<> Calls::*which, const char* name) {
    if (!calls || !(calls.get()->*which) || Orphaned()) return;
    Guarded(name, [&] { (calls.get()->*which)(); });
}

void Tween::State::Step() {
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
    double to = position + passed;
    if (begun && patience > 0 && Input::Idle() > patience) {
        if (position == static_cast<double>(duration) * lap) return;
        to = std::min(to, static_cast<double>(duration) * (lap + 1));
    }
    const uint32_t now = run;
    const double total = Total();
    const bool ends = to >= total - 1e-6;
    Seek(ends ? total : to, false);
    if (ends && run == now) End(true);
}

void Tween::State::Seek(double to, bool quiet) {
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

void Tween::State::Show(float part) {
    if (loop == Loop::Yoyo && lap % 2) part = 1 - part;
    const float eased = calls && calls->curve ? calls->curve(part) : EaseAt(ease, part);
    if (motion) motion->Apply(eased, loop == Loop::Add ? lapsBefore + lap : lapsBefore);
}

void Tween::State::End(bool complete) {
    running = false;
    Interrupt();
    if (complete) Tell(&Calls::complete, "tween completion");
}

void Tween::State::Interrupt() {
    ++run;
    if (motion) motion->Interrupt();
}

}  // namespace engine
