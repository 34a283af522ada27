#pragma once
#include "games/parking/city/GameColletionHelp.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/street/GameManager.h"

namespace Proj_Tavik {

/// From the level that is played; a challenge is taken up again afterwards.
inline void ToCity() {
    const GameManager* game = GameManager::Instance();
    if (game && game->Mode().facts.outlastsCity)
        GameColletionHelp::SwitchToCityGame(game->levelID, game->gameMode(), GameNameEnum::weskal);
    else
        GameColletionHelp::SwitchToCityGame(GameNameEnum::weskal);
}

}  // namespace Proj_Tavik
