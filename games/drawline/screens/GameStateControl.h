#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/core/machines/FsmManager.h"
#include "games/drawline/data/Messages.h"

namespace Proj_Quib::GameState {

/// Where the player is: on the start screen, in a level, behind a won one, or on the way back from a lost one. Others
/// change it with `Msg::ChangeGameState`.
class GameStateControl : public GameFramework::ControlBase<GameStateControl> {
public:
    GameState gameState = GameState::Ready;  // as last asked for

    void OnInit() override;
    void OnDispose() override;
};

}  // namespace Proj_Quib::GameState
