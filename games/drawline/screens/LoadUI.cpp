#include "games/drawline/screens/LoadUI.h"

#include "framework/ui/TransitionAnima.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/screens/GameUI.h"

namespace Proj_Quib::UI::MainMenu {

/// The launcher covered the screen when the game was chosen.
void LoadUI::OpenLater() {
    BaseUI::OpenLater();
    TransitionAnima::I().Show();
    if (!Car) return EnterGame();
    MoveLocalAxisTo(Car.Get(), Axis::X, 351, 0.5f).Under(this).OnComplete([this] { EnterGame(); });
}

/// Closes when the level stands: there is nothing else to be seen before.
void LoadUI::EnterGame() {
    MsgDispatcher::AddEventListener(Msg::AddcurCar, {this, [this](const Args&) {
                                                         UIModule::I().Show<GameUI>();
                                                         CloseSelf();
                                                     }});
    auto& levels = Level::LevelControl::I();
    levels.Relax_Start();
    levels.IsStartGame = true;
}

}  // namespace Proj_Quib::UI::MainMenu
