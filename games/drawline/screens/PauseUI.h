#pragma once
#include "games/drawline/line/OverLevelUI.h"

namespace Proj_Quib::UI::MainMenu {

/// Settings, and the ways out of a level.
class PauseUI : public OverLevelUI {
public:
    void Awake() override;
    void OpenLater() override;
    void Refresh() override;

    Outlet<Button> musicSwitch{this, "musicSwitch"};
    Outlet<Image> switchImg{this, "switchImg"};    // on
    Outlet<Image> switchImg2{this, "switchImg2"};  // off
    Outlet<Button> shockSwitch{this, "shockSwitch"};
    Outlet<Image> shockImg{this, "shockImg"};
    Outlet<Image> shockImg2{this, "shockImg2"};
    Outlet<Button> Share{this, "Share"};
    Outlet<Button> btnPrivacyPolicy{this, "btnPrivacyPolicy"};
    Outlet<Button> btnUserAgreement{this, "btnUserAgreement"};
    Outlet<Button> GDPR{this, "GDPR"};  // its parent goes with it
    Outlet<Button> Feedback{this, "Feedback"};
    Outlet<Button> Exit{this, "Exit"};
    Outlet<Button> BtnBackHome{this, "BtnBackHome"};

private:
    void OnSoundSwitch();
    void OnVibrationSwitch();
    void OnResume();
    void ShowGdpr();
};

}  // namespace Proj_Quib::UI::MainMenu
