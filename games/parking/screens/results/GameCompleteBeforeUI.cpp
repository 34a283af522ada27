#include "games/parking/screens/results/GameCompleteBeforeUI.h"

#include "framework/data/lang/LangModule.h"

namespace Proj_Tavik::UI::MainMenu {

void GameCompleteBeforeUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    SetText(title_txt, LangText(GetArg<bool>(0) ? "Tavik.GameComplete.Tip" : "Tavik.GameFail.Tip"));
}

}  // namespace Proj_Tavik::UI::MainMenu
