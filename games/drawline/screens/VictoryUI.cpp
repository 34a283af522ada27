#include "games/drawline/screens/VictoryUI.h"

#include "games/drawline/level/LevelControl.h"
#include "games/drawline/screens/GameUI.h"

namespace Proj_Quib::UI::MainMenu {

void VictoryUI::Awake() {
    AddClick(btn_Continue, [this] {
        UIModule::I().Show<GameUI>();
        SetActive(false);
    });
}

void VictoryUI::SetActive(bool on) {
    if (!on) Level::LevelControl::I().Relax_Start();
}

}  // namespace Proj_Quib::UI::MainMenu
