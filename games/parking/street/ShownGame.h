#pragma once
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

/// The street and the city stand in one set of scenes; the player is in one of them.
struct ShownGame {
    static inline GameNameEnum curGame = GameNameEnum::tavik, lastGame = curGame;
    static bool InCity() { return curGame == GameNameEnum::weskal; }
    static inline Ref<Object> clouds;  // the window that hides the way from one to the other, while it does
};

}  // namespace Proj_Tavik
