#pragma once
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

/// The way from the board to the city.
struct GameColletionHelp {
    /// From the level that is played; a challenge is taken up again afterwards.
    static void ToCity();
    /// From a challenge, which is taken up again afterwards.
    static void SwitchToCityGame(int challengeId, GameMode mode, GameNameEnum game);
    static void SwitchToCityGame(GameNameEnum game);
    static bool TaskIsCom();
    /// Whether something waits in the city.
    static bool HaveRed_weskel();
};

}  // namespace Proj_Tavik
