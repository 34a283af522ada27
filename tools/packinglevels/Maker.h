#pragma once
#include "tools/packinglevels/Players.h"

namespace Proj_Sarn::Levels {

enum class Belt : int { BulkyFirst, Mixed, SmallFirst };

struct Recipe {
    std::vector<std::vector<Cell>> shelves;  // drawers, from the bottom up and from left to right
    std::vector<int> kinds;                  // that may be used
    int least = 2, most = 6;                 // things in a group
    Belt belt = Belt::Mixed;
    bool inCabinet = false;
};

/// Makes a level backwards: drawers are cut into blocks and each block becomes a group, so that it can be packed
/// without a cell left free. The answer is found by the game's own rules; false when a try fails.
bool Make(Rng& rng, const Recipe& recipe, Level& level);

}  // namespace Proj_Sarn::Levels
