#pragma once
#include <random>

#include "tools/packinglevels/Board.h"

namespace Proj_Sarn::Levels {

using Rng = std::mt19937;
inline int Pick(Rng& rng, int count) { return static_cast<int>(rng() % static_cast<unsigned>(count)); }
inline float Unit(Rng& rng) { return static_cast<float>(rng() % 10000u) / 10000; }

/// How three kinds of people fare with a level: the tidy one thinks first, the greedy one takes the belt as it comes
/// and fills row by row, the careless one strokes wherever the finger happens to be.
struct Score {
    float tidy = 0;                       // what is packed before nothing waiting fits any more, of 1
    float luck = 0;                       // tidy runs with small mistakes that need nothing taken out
    float greedy = 0, greedyRecalls = 0;  // the same as for `tidy`; things that must be taken out again
    float careless = 0, carelessRecalls = 0;
    float lost = 0;   // careless runs that never end
    float worst = 1;  // the least that anybody packs before he is stuck
};
Score Judge(const Level& level, unsigned seed, int runs);

}  // namespace Proj_Sarn::Levels
