#pragma once
#include <functional>

#include "games/watersort/board/BoardRules.h"

namespace DrombPuzzle {

/// Breaks up runs of four equal colours by swapping one of them away.
void BreakLongRuns(std::vector<int>& colours);

/// Deals the colours of all unsorted tubes anew to the same places; tubes of one colour with more than one layer keep
/// theirs. Where no tube is empty and no pour is left afterwards, one is forced. No layer is lost or added.
/// `shuffle` brings the collected colours into disorder.
Tubes Reshuffle(const Tubes& board, const std::vector<int>& capacities,
                const std::function<void(std::vector<int>&)>& shuffle);

/// The same, dealt again until the solver finds a way soon: who asks for help mustn't be led into a dead end.
Tubes ReshuffleToSolvable(const Tubes& board, const std::vector<int>& capacities,
                          const std::function<void(std::vector<int>&)>& shuffle);

}  // namespace DrombPuzzle
