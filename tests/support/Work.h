#pragma once
#include <gtest/gtest.h>

#include <algorithm>
#include <array>
#include <cstdlib>
#include <ctime>
#include <functional>
#include <map>
#include <string>

/// Milliseconds that the processor has worked for this thread, or for the whole program (CLOCK_PROCESS_CPUTIME_ID). Not
/// the time of day: a busy machine tells the same as an idle one.
inline double Worked(clockid_t whose = CLOCK_THREAD_CPUTIME_ID) {
    timespec now{};
    clock_gettime(whose, &now);
    return double(now.tv_sec) * 1e3 + double(now.tv_nsec) / 1e6;
}

inline double Cost(const std::function<void()>& work, clockid_t whose = CLOCK_THREAD_CPUTIME_ID) {
    const double begin = Worked(whose);
    work();
    return Worked(whose) - begin;
}

/// How many times longer work may take here and now than on an idle machine of the kind that the tests' limits were
/// written on: `EXPECT_TRUE(Within(frame, 8 * slower))`. A slow processor and other programs hold up both alike.
inline const struct Slower {
    operator double() const {
        constexpr double whenIdle = 0.85;  // milliseconds, in a play test
#if __has_feature(address_sanitizer)
        constexpr double least = 5;  // it watches every step
#else
        constexpr double least = 1;
#endif
        std::array<double, 9> times;
        for (double& time : times) time = Cost(&Yardstick);
        std::nth_element(times.begin(), times.begin() + 4, times.end());
        return std::max(least, times[4] / whenIdle);
    }
    /// Memory, texts and a little arithmetic, as in a frame.
    static void Yardstick() {
        std::map<std::string, double> texts;
        for (int i = 0; i < 1000; ++i) texts["a name that takes memory " + std::to_string(i * 7919 % 1009)] += i * 0.5;
        double sum = 0;
        for (const auto& [text, number] : texts) sum += number * double(text.size());
        volatile double seen = sum;
        static_cast<void>(seen);
    }
} slower;

/// A limit on time: `EXPECT_TRUE(Within(frame, 8 * slower)) << window`. It holds in `./bench` alone, where one program
/// runs after the other. Beside others a frame can take any time, and `./test` fails only for what is wrong. What
/// measures has "Speed" in its name, as `./bench` finds it by that.
inline testing::AssertionResult Within(double took, double limit) {
    static const bool alone = std::getenv("BENCH");
    if (!alone || took < limit) return testing::AssertionSuccess();
    return testing::AssertionFailure() << "took " << took << ", the limit is " << limit;
}
