#include "engine/base/Clock.h"

namespace engine {

Clock& Clock::I() {
    static Clock clock;
    return clock;
}

double Clock::RealTime() const {
    if (realTimeSource) return realTimeSource();
    using namespace std::chrono;
    static const auto start = steady_clock::now();
    return duration<double>(steady_clock::now() - start).count();
}

int64_t Clock::UtcMs() const {
    if (utcSource) return utcSource();
    using namespace std::chrono;
    return duration_cast<milliseconds>(system_clock::now().time_since_epoch()).count();
}

void Clock::SetSource(double (*realTime)(), int64_t (*utcMs)()) {
    realTimeSource = realTime;
    utcSource = utcMs;
}

void Clock::Advance(float seconds) {
    ++frame;
    unscaledDelta = seconds;
    delta = seconds * timeScale;
    unscaledTime += unscaledDelta;
    time += delta;
}

}  // namespace engine
