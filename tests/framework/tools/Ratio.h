#pragma once
#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <vector>

/// Runs both in turn, so that a busy machine slows both, and prints the counter "ratio": how many times as long the
/// first takes, by their medians.
template <class F, class G>
void CompareTimes(benchmark::State& state, F&& measured, G&& yardstick) {
    std::vector<double> times[2];
    const auto run = [&](auto& work, int which) {
        const auto start = std::chrono::steady_clock::now();
        work();
        times[which].push_back(std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count());
    };
    for (auto _ : state) {
        run(measured, 0);
        run(yardstick, 1);
    }
    const auto median = [](std::vector<double>& list) {
        std::nth_element(list.begin(), list.begin() + static_cast<ptrdiff_t>(list.size() / 2), list.end());
        return list[list.size() / 2];
    };
    state.counters["ms"] = median(times[0]) * 1e3;
    state.counters["ratio"] = median(times[0]) / median(times[1]);
}
