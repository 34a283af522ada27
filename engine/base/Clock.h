#pragma once
#include <cstdint>

namespace engine {

/// The clocks of the current frame. The frame loop sets them; tests step them by hand.
struct Clock {
    float delta = 0;          // seconds since the last frame, scaled
    float unscaledDelta = 0;  // without the time scale, and never shortened
    double time = 0;          // sum of the scaled deltas
    double unscaledTime = 0;  // sum of the unscaled ones
    float timeScale = 1;      // 0 stops the scaled clocks
    float fixedStep = 0.02f;
    int64_t frame = 0;

    /// Seconds since the start, measured now and not at the start of the frame.
    double RealTime() const;
    /// The wall clock: milliseconds since 1970-01-01 00:00 UTC.
    int64_t UtcMs() const;

    /// Tests set the wall clock and the real time by hand; null gives them back to the device.
    void SetSource(double (*realTime)(), int64_t (*utcMs)());

    /// Begins the next frame, `seconds` after the last.
    void Advance(float seconds);

    static Clock& I();

private:
    double (*realTimeSource)() = nullptr;
    int64_t (*utcSource)() = nullptr;
};

}  // namespace engine
