#include "games/packing/screens/TimeChallengeUI.h"

#include "games/packing/fridge/MoveControl.h"
#include "games/packing/level/LevelControl.h"

namespace Proj_Sarn::UI::MainMenu {

void TimeChallengeUI::OpenLater() {
    BaseUI::OpenLater();
    if (MoveControl* board = MoveControl::Instance()) LevelControl::I().AddTimeForLimitChallenge(board->LimitChallengeTime);
    CloseSelf();
}

}  // namespace Proj_Sarn::UI::MainMenu
