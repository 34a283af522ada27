#include "games/drawline/start/GameStart.h"

#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/items/ItemManager.h"
#include "games/drawline/level/GameContext.h"
#include "games/drawline/level/InsertControl.h"
#include "games/drawline/outage/NetOutageControl.h"
#include "games/drawline/race/RaceControl.h"
#include "games/drawline/screens/GameStateControl.h"
#include "games/drawline/skin/SkinControl.h"

namespace Proj_Quib {

void GameStart::RegisterLogicCtr() {
    RegisterControls<ItemControl, Level::LevelControl, GameState::GameStateControl, Skin::SkinControl,
                     Insert::InsertControl, Race::RaceControl>();
    GameContext::InitCarList();
    NetOutage::NetOutageControl::Init(false);
}

}  // namespace Proj_Quib
