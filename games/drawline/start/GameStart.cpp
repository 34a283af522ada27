#include "games/drawline/start/GameStart.h"

#include "games/drawline/data/GameContext.h"
#include "games/drawline/data/InsertControl.h"
#include "games/drawline/items/ItemManager.h"
#include "games/drawline/level/GameStateControl.h"
#include "games/drawline/level/LevelControl.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/skin/SkinControl.h"

namespace Proj_Quib {

void GameStart::RegisterLogicCtr() {
    RegisterControls<ItemControl, Level::LevelControl, GameState::GameStateControl, Skin::SkinControl,
                     Insert::InsertControl, Race::RaceControl>();
    GameContext::InitCarList();
}

}  // namespace Proj_Quib
