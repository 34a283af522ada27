#include "games/parking/screens/results/GameCompleteBeforeUI.h"

#include "framework/data/lang/LangModule.h"

namespace Proj_Tavik::UI::MainMenu {

void GameCompleteBeforeUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    const bool won = GetArg<bool>(0);
    SetText(title_txt, LangText(won ? "Tavik.GameComplete.Tip" : "Tavik.GameFail.Tip"));
    Show(Won, won), Show(Lost, !won);
}

}  // namespace Proj_Tavik::UI::MainMenu
