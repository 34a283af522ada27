#pragma once
#include <ctime>
#include <functional>

/// How much longer work may take: the address sanitizer watches every step.
#if __has_feature(address_sanitizer)
constexpr double slower = 5;
#else
constexpr double slower = 1;
#endif

/// Milliseconds that the processor has worked for this thread, or for the whole program (CLOCK_PROCESS_CPUTIME_ID). Not the
/// time of day: a busy machine tells the same as an idle one.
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
