#pragma once
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

class GameManager;

/// Ends a level: its mode books it, then the level's states are told. Below, what several modes book.
struct LevelResults {
    static void Win(GameManager& game);
    static void Lose(GameManager& game, ChallengeFialReason reason);

    static void PayGold(GameManager& game, int reward, const std::string& source);
    /// The looks that come with so many levels, or with that challenge.
    static void UnlockSkins(int unlockType, int reached);
    static void Celebrate(GameManager& game);
};

}  // namespace Proj_Tavik
