#pragma once
#include "games/parking/flow/GameModeStates.h"

namespace Proj_Tavik {

/// The player is in the city, which is one level without an end.
class WeskelModeState final : public GameModeStateBase {
public:
    WeskelModeState()
        : GameModeStateBase({.mode = Tavik_MineGameModel::WeskelGameModel, .report = "WeskelGameLevelMode"}) {}
    void BackToRoad() override {}

protected:
    LevelStates NewLevelStates() override;
};

}  // namespace Proj_Tavik
