#include "games/drawline/screens/GameUI.h"

#include "games/drawline/level/LevelControl.h"

namespace Proj_Quib::UI::MainMenu {

void GameUI::Awake() {
    AddClick(Restart, [] { Level::LevelControl::I().Relax_ReStart(); });
}

void GameUI::Refresh() {
    if (levelID) levelID->SetText(ToText(Level::LevelControl::I().CurLevelId()));
}

}  // namespace Proj_Quib::UI::MainMenu
