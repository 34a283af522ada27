#pragma once
#include "framework/core/time/DateTime.h"

/// A wall clock and a real time that stand still until told.
struct TestClock {
    static inline double realTime = 0;
    static inline int64_t utcMs = 0;

    TestClock() {
        realTime = 100;
        utcMs = int64_t{1'700'000'000'000};
        Clock::I() = {};
        Clock::I().SetSource([] { return realTime; }, [] { return utcMs; });
    }
    ~TestClock() { Clock::I() = {}; }
    void Pass(double seconds) {
        realTime += seconds;
        utcMs += std::llround(seconds * 1000);
    }
};
