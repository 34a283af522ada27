#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// Sound and vibration in the city. Each switch is two buttons; the one that isn't its state has no size.
class WESKELSettingUI : public ParkingScreen {
public:
    void InitializeComponent() override;

private:
    void OnSoundClick();
    void OnVibrationClick();
    void RefreshSound();
    void RefreshVibration();

    Outlet<Button> btnUserProtocol{this, "btnUserProtocol"};
    Outlet<Button> btnPolicy{this, "btnPolicy"};
    Outlet<Button> btnClose{this, "btnClose"};
    Outlet<Button> openSoundObj{this, "openSoundObj"};
    Outlet<Button> closeSoundObj{this, "closeSoundObj"};
    Outlet<Button> openShakeObj{this, "openShakeObj"};
    Outlet<Button> closeShakeObj{this, "closeShakeObj"};
};

}  // namespace Proj_Tavik::UI::MainMenu
