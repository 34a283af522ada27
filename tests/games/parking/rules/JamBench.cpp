#include "games/parking/rules/Jam.h"

#include "tests/Allocations.h"

#include <benchmark/benchmark.h>

namespace Proj_Tavik {
namespace {

/// 80 cars and 150 stones, and nobody can leave: the search has to try everything.
Jam StuckBoard() {
    Jam jam;
    for (int i = 0; i < 80; ++i) {
        const bool across = (i / 2 + i / 16) % 2;
        jam.Add({.middle = {float(i % 10) * 5 + 2.5f, -float(i / 10) * 5 - 2.5f},
                 .ahead = across ? Vec2(1, 0) : Vec2(0, 1)});
    }
    for (int i = 0; i < 150; ++i) {  // a wall around all
        const float at = float(i % 38) * 1.35f, side = float(i / 38);
        const Vec2 low = side == 0   ? Vec2(at, 0)
                         : side == 1 ? Vec2(at, -41.5f)
                         : side == 2 ? Vec2(-1.5f, -at)
                                     : Vec2(50.5f, -at);
        jam.AddWall(low, low + Vec2(1.4f, 1.4f));
    }
    return jam;
}

/// As the guide does it: the board is looked at anew, then searched.
void Search(benchmark::State& state) {
    const Jam stuck = StuckBoard();
    Jam jam = stuck;
    const auto search = [&] {
        jam = stuck;
        return jam.FindLeaving() || jam.FindHelpful();
    };
    bool found = search();
    const int64_t before = allocations;
    for (auto _ : state) found |= search();
    state.counters["allocations"] = double(allocations - before);
    state.counters["found"] = found;
}
BENCHMARK(Search)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace Proj_Tavik
