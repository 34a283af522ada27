#pragma once
#include "tools/packinglevels/Maker.h"

namespace Proj_Sarn::Levels {

/// One drawer or group against the clock, or a drawer that is chained until a video was watched.
enum class Challenge : int { None = -1, Drawer, Group, Chain };

struct Made {
    Level level;
    Score score;
    float cost = 1e9f;
    std::string shelves;
    Challenge challenge = Challenge::None;
};

/// The best of that many candidates for a place on the curve: as hard as it should be there, and unlike those before.
Made Best(int number, const std::vector<Made>& before, int candidates, Rng& rng);

}  // namespace Proj_Sarn::Levels
