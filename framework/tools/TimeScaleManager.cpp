/*
 * Runs the game's time scale from a stack of requests, of which the newest rules. Events or direct
 * calls push requests; `Update` counts the top one down in unscaled time, removes it when it has
 * run out, and then jumps or glides to the target. `ApplyTimeScale` writes the result to the clock
 * and scales the fixed step and the catch-up limit with it. `Start` has to save the initial values
 * of these two before any scale is applied.
 */
#include "framework/tools/TimeScaleManager.h"

#include "engine/app/FrameLoop.h"

namespace GameFramework::TimeScaleModule {

void TimeScaleManager::OnDestroyed() {
    if (!lastApplied) return;
    Clock::I().fixedStep = initialFixedStep;
    FrameLoop::mostCatchUp = initialCatchUp;
}

void TimeScaleManager::Start() {
    TargetTimeScale = NormalTimeScale;
    initialFixedStep = Clock::I().fixedStep;
    initialCatchUp = FrameLoop::mostCatchUp;
    ApplyTimeScale(NormalTimeScale);
}

void TimeScaleManager::RegisterEvents() {
    MMFreezeFrameEvent::listeners.Add(Bind<&TimeScaleManager::OnMMFreezeFrameEvent>(this));
    MMTimeScaleEvent::listeners.Add(Bind<&TimeScaleManager::OnTimeScaleEvent>(this));
}
void TimeScaleManager::UnregisterEvents() {
    MMFreezeFrameEvent::listeners.Remove(Bind<&TimeScaleManager::OnMMFreezeFrameEvent>(this));
    MMTimeScaleEvent::listeners.Remove(Bind<&TimeScaleManager::OnTimeScaleEvent>(this));
}

// Taken by value because the duration may be raised here: 0.2 with a glide of 0.5 and a way back
// of 0.3 becomes 0.5.
void TimeScaleManager::SetTimeScale(TimeScaleProperties properties) {
    // It lasts at least as long as its own glides.
    if (properties.TimeScaleLerp && properties.TimeScaleLerpMode == MMTimeScaleLerpModes::Duration)
        properties.Duration =
            std::max({properties.Duration, properties.TimeScaleLerpDuration, properties.TimeScaleLerpDurationOnReset});
    // The request for the way back is infinite. Left in the stack, it would keep the stack from
    // running empty when the new request ends.
    if (std::exchange(lerpingBackToNormal, false)) requests.clear();  // it goes back from the new one, later
    startedAt = Clock::I().unscaledTime;
    requests.push_back(std::move(properties));
}

void TimeScaleManager::SetTimeScale(float value) {
    requests.clear();
    lerpingBackToNormal = false;
    ApplyTimeScale(value);
}

// Holds the value by an infinite request, as `Update` returns to `NormalTimeScale` when there is
// none. It goes by the event, so it takes effect only while the listeners are registered.
void TimeScaleManager::SetTimeScaleTo(float value) {
    TimeScaleProperties properties;
    properties.TimeScale = value;
    properties.Infinite = true;
    MMTimeScaleEvent::Trigger(MMTimeScaleMethods::For, properties);
}

void TimeScaleManager::OnTimeScaleEvent(MMTimeScaleMethods method, const TimeScaleProperties& properties) {
    switch (method) {
        case MMTimeScaleMethods::For: return SetTimeScale(properties);
        case MMTimeScaleMethods::Reset: return ResetTimeScale();
        case MMTimeScaleMethods::Unfreeze: return Unfreeze();
    }
}

void TimeScaleManager::OnMMFreezeFrameEvent(float duration) {
    TimeScaleProperties frozen;
    frozen.Duration = duration;
    SetTimeScale(frozen);
}

void TimeScaleManager::Update() {
    while (!requests.empty()) {
        // Unscaled time, or a freeze at scale 0 would never end. Only the top request is counted
        // down; those below keep their remaining time until they are on top again.
        requests.back().Duration -= Clock::I().unscaledDelta;
        // A copy, since `Unfreeze` may remove the request and `Glide` still needs its settings.
        current = requests.back();
        TargetTimeScale = current.TimeScale;
        if (current.Duration > 0 || current.Infinite) break;
        Unfreeze();
    }
    if (requests.empty()) TargetTimeScale = NormalTimeScale;
    if (current.TimeScaleLerp)
        Glide();
    else
        ApplyTimeScale(TargetTimeScale);
}

/// From wherever the scale stands in this frame.
void TimeScaleManager::Glide() {
    const float now = Clock::I().timeScale;
    if (current.TimeScaleLerpMode == MMTimeScaleLerpModes::Speed) {
        const float speed = current.LerpSpeed > 0 ? current.LerpSpeed : 1;
        // Covers a share of the remaining distance: a speed of 5 and a frame of 0.02 seconds move
        // the scale by a tenth of it.
        ApplyTimeScale(Lerp(now, TargetTimeScale, Clamp01(Clock::I().unscaledDelta * speed)));
    } else if (current.TimeScaleLerpMode == MMTimeScaleLerpModes::Duration) {
        const auto elapsed = static_cast<float>(Clock::I().unscaledTime - startedAt);
        const float length = current.TimeScaleLerpDuration;
        const float part = length > 0 ? elapsed / length : 1;
        // The share applies to the present scale, not to the one at the start, so the glide runs
        // ahead of a straight line. From 1 to 0 in one second, without a curve and with frames of
        // 0.25, the scale is 0.75 and then 0.375.
        ApplyTimeScale(
            Lerp(now, TargetTimeScale, Clamp01(current.TimeScaleLerpCurve ? current.TimeScaleLerpCurve(part) : part)));
        if (elapsed <= length && length > 0) return;
        ApplyTimeScale(TargetTimeScale);
        // The way back has arrived; its infinite request has to be removed by hand.
        if (std::exchange(lerpingBackToNormal, false)) requests.clear();
    }
}

void TimeScaleManager::Unfreeze() {
    if (requests.empty()) return ResetTimeScale();
    const TimeScaleProperties ended = std::move(requests.back());
    requests.pop_back();
    // An older request takes over, so there is no return to normal yet.
    if (!requests.empty()) return;
    if (!ended.TimeScaleLerp || ended.TimeScaleLerpMode != MMTimeScaleLerpModes::Duration ||
        !ended.TimeScaleLerpOnReset)
        return ResetTimeScale();
    TimeScaleProperties back;
    back.TimeScale = NormalTimeScale;
    back.Duration = ended.TimeScaleLerpDuration;
    back.TimeScaleLerp = back.Infinite = true;
    back.LerpSpeed = ended.LerpSpeed;
    back.TimeScaleLerpMode = MMTimeScaleLerpModes::Duration;
    back.TimeScaleLerpCurve = ended.TimeScaleLerpCurveOnReset;
    back.TimeScaleLerpDuration = ended.TimeScaleLerpDurationOnReset;
    MMTimeScaleEvent::Trigger(MMTimeScaleMethods::For, back);
    // Set after the trigger, because `SetTimeScale` clears the flag and would drop the new request
    // if it were set before. It stays false when no listener took the request.
    lerpingBackToNormal = !requests.empty();
}

void TimeScaleManager::ApplyTimeScale(float value) {
    if (value == lastApplied) return;
    Clock& clock = Clock::I();
    if (UpdateTimescale) clock.timeScale = value;
    // Calculated from the initial step, so repeated changes don't pile up: 0.02 at scale 0.5 gives
    // 0.01. At scale 0 the step keeps its last value and doesn't become 0.
    if (value != 0 && UpdateFixedDeltaTime) clock.fixedStep = initialFixedStep * value;
    if (UpdateMaximumDeltaTime) FrameLoop::mostCatchUp = initialCatchUp * value;
    CurrentTimeScale = clock.timeScale;
    lastApplied = CurrentTimeScale;
}

}  // namespace GameFramework::TimeScaleModule
