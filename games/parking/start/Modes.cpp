// The modes of play. Whoever builds one fills its room and gets a line here.
#include "games/parking/challenges/BossModeState.h"
#include "games/parking/challenges/BusChallengeState.h"
#include "games/parking/challenges/ChallengeModeState.h"
#include "games/parking/city/WeskelModeState.h"
#include "games/parking/flow/NormalModeState.h"
#include "games/parking/seasons/ActivityModeState.h"
#include "games/parking/street/RunningLevelModeState.h"
#include "games/parking/travel/TravelModeState.h"

namespace Proj_Tavik {

std::vector<GameModeStateBase*> GameModeController::NewModes() {
    return {New<NormalModeState>(), New<ChallengeModeState>(), New<HardChallengeModeState>(),
            New<BossModeState>(),   New<ActivityModeState>(),  New<WeskelModeState>(),
            New<TravelModeState>(), New<BusChallengeState>(),  New<RunningLevelModeState>()};
}

}  // namespace Proj_Tavik
