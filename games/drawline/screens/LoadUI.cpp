#include "games/drawline/screens/LoadUI.h"

#include "framework/ui/TransitionAnima.h"
#include "games/drawline/level/LevelControl.h"
#include "games/drawline/screens/GameUI.h"

namespace Proj_Quib::UI::MainMenu {

/// The launcher covered the screen when the game was chosen.
void LoadUI::OpenLater() {
    BaseUI::OpenLater();
    TransitionAnima::I().Show();
    if (!Car) return EnterGame();
    MoveLocalAxisTo(Car.Get(), Axis::X, 351, 0.5f).Under(this).OnComplete([this] { EnterGame(); });
}

void LoadUI::EnterGame() {
    auto& levels = Level::LevelControl::I();
    levels.Relax_Start();
    UIModule::I().Show<GameUI>();
    levels.IsStartGame = true;
    CloseSelf();
}

}  // namespace Proj_Quib::UI::MainMenu
