#pragma once
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

class GameManager;

/// Books a won or lost level by its mode: records, rewards, new looks, tasks. Then it tells the level's states.
struct LevelResults {
    static void Win(GameManager& game);
    static void Lose(GameManager& game, ChallengeFialReason reason);
    /// The looks that come with so many levels, or with that challenge.
    static void UnlockSkins(int unlockType, int reached);
};

}  // namespace Proj_Tavik
