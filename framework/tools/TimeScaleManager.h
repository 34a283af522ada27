#pragma once
#include <functional>
#include <vector>

#include "framework/core/GFSingleton.h"

namespace GameFramework::TimeScaleModule {

using Curve = std::function<float(float)>;  // from 0 to 1

enum class MMTimeScaleMethods : int { For, Reset, Unfreeze };
enum class MMTimeScaleLerpModes : int { Speed, Duration, NoInterpolation };

/// One request. Times are real seconds.
struct TimeScaleProperties {
    float TimeScale = 0;
    float Duration = 0;
    bool TimeScaleLerp = false;  // glide there instead of jumping
    float LerpSpeed = 0;
    bool Infinite = false;  // until it is taken back
    MMTimeScaleLerpModes TimeScaleLerpMode = MMTimeScaleLerpModes::Speed;
    Curve TimeScaleLerpCurve;
    float TimeScaleLerpDuration = 0;
    bool TimeScaleLerpOnReset = false;  // glide back to normal when it was the last one
    Curve TimeScaleLerpCurveOnReset;
    float TimeScaleLerpDurationOnReset = 0;
};

/// Anybody may ask for another time scale by these, without knowing the manager.
struct MMTimeScaleEvent {
    static inline Event<MMTimeScaleMethods, const TimeScaleProperties&> listeners;
    static void Trigger(MMTimeScaleMethods method, const TimeScaleProperties& properties = {}) {
        listeners(method, properties);
    }
};
struct MMFreezeFrameEvent {
    static inline Event<float> listeners;
    static void Trigger(float duration) { listeners(duration); }
};

/// Slow motion, speed-ups and freeze frames. The newest request rules until it runs out, then the one below goes on.
/// Whoever uses it calls `Start`, `RegisterEvents` and, each frame, `Update`.
class TimeScaleManager : public GFSingleton<TimeScaleManager> {
public:
    float NormalTimeScale = 1;
    bool UpdateTimescale = true;
    bool UpdateFixedDeltaTime = true;    // physics take steps of the same count in a second
    bool UpdateMaximumDeltaTime = true;  // and catch up with as many of them after a long frame
    float CurrentTimeScale = 1, TargetTimeScale = 1;

    void Start();
    void Update();
    void RegisterEvents();
    void UnregisterEvents();

    void SetTimeScale(TimeScaleProperties properties);
    /// At once, and drops all requests.
    void SetTimeScale(float value);
    void ResetTimeScale() { SetTimeScale(NormalTimeScale); }
    /// Ends the newest request.
    void Unfreeze();

    // By the events: they do nothing while the manager doesn't listen.
    static void SetTimeScaleTo(float value);
    static void ResetTimeScaleToNormalTime() { MMTimeScaleEvent::Trigger(MMTimeScaleMethods::Reset); }
    static void SetFreezeFrame(float duration) { MMFreezeFrameEvent::Trigger(duration); }

protected:
    /// Physics go on as before: it ends with its game, maybe in the midst of a freeze.
    void OnDestroyed() override;

private:
    void OnTimeScaleEvent(MMTimeScaleMethods method, const TimeScaleProperties& properties);
    void OnMMFreezeFrameEvent(float duration);
    void ApplyTimeScale(float value);
    void Glide();

    std::vector<TimeScaleProperties> requests;  // the newest last
    TimeScaleProperties current;
    float initialFixedStep = 0.02f, initialCatchUp = 1.f / 3;
    double startedAt = 0;
    bool lerpingBackToNormal = false;  // by the one request that there is
    std::optional<float> lastApplied;
};

}  // namespace GameFramework::TimeScaleModule
