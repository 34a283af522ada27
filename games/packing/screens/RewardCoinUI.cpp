#include "games/packing/screens/RewardCoinUI.h"

namespace Proj_Sarn::UI::MainMenu {

void RewardCoinUI::OpenLater() {
    BaseUI::OpenLater();
    CloseSelf();
}

}  // namespace Proj_Sarn::UI::MainMenu
