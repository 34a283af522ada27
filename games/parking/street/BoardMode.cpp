#include "games/parking/street/BoardMode.h"

#include "games/parking/data/ConfigMgr.h"

namespace Proj_Tavik {

LevelChance BoardMode::Chance() const {
    const int steps = Setting().AddChallengeLevelStep, seconds = Setting().AddChallengeLevelTime;
    return {steps, seconds, steps, seconds};
}

}  // namespace Proj_Tavik
