#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// Shows a reward: so far only its parts, as nothing leads there.
class RewardUI : public ParkingScreen {
private:
    Outlet<Button> btnClose{this, "btnClose"}, btnGetReward{this, "btnGetReward"};
    Outlet<Image> ImageIcon{this, "ImageIcon"};
    Outlet<RawImage> RawIcon{this, "RawIcon"};
    Outlet<Text> RewardNum{this, "RewardNum"};
};

}  // namespace Proj_Tavik::UI::MainMenu
