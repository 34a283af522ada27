#include "games/packing/screens/ReviveUI.h"

#include "games/packing/fridge/MoveControl.h"
#include "games/packing/level/LevelControl.h"

namespace Proj_Sarn::UI::MainMenu {

void ReviveUI::OpenLater() {
    BaseUI::OpenLater();
    if (MoveControl* board = MoveControl::Instance()) {
        board->SetGridLimitChain();
        board->SetItemGroupBowknot();
    }
    LevelControl::I().isReviving = false;
    CloseSelf();
}

}  // namespace Proj_Sarn::UI::MainMenu
