#pragma once
#include <bitset>

#include "games/watersort/board/BoardRules.h"

namespace DrombPuzzle {

/// What a search may leave out when all it wants to know is whether a board can be sorted. Both shortcuts are exact:
/// they never change that answer. They hold for pours from the top only.
class SortShortcuts {
public:
    static constexpr int MostColours = 100;
    using Colours = std::bitset<MostColours>;

    SortShortcuts(const Tubes& start, int capacity);

    /// Does the pours that can't be a mistake, and returns their number.
    int Settle(Tubes& tubes) const;

    /// The colours of which the next pour must be one. None: the board can't be sorted.
    Colours WorthPouring(const Tubes& tubes) const;

private:
    bool IsHome(const Tubes& tubes, const Tube& home) const;
    int OpensFromOutside(const Tubes& tubes, const Colours& colours) const;

    int capacity;
    Colours fillsOneTube;  // the colours of which there is exactly one tube
};

}  // namespace DrombPuzzle
