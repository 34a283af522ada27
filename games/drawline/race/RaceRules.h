#pragma once
#include "engine/base/Base.h"

namespace Proj_Quib::Race {

/// Who stands where: the racer's key and how far it is, 1 being the end. The best first.
using Ranking = OrderedMap<std::string, float>;

/// The player's key, and those of the others.
inline constexpr std::array racers{"YOU", "AI1", "AI2", "AI3", "AI4"};

inline constexpr int64_t TicksAnHour = 3600 * int64_t{10'000'000};

/// The player by the levels passed since the start, the others by the clock alone, each with the hours that it needs.
/// Equals keep this order, so the player wins them.
Ranking RankRacers(float own, int64_t elapsed, const std::vector<double>& hours);

/// "21h 59m" of a race that began so many ticks ago.
std::string TimeLeft(int64_t elapsed, int hours);

}  // namespace Proj_Quib::Race
