#pragma once
#include "common/game/SettingSwitch.h"
#include "games/colourparking/toolkit/Screen.h"

namespace Proj_Pelk::UI::MainMenu {

/// Sound, music, vibration, the way to the game menu, and the pages of the app.
class SettingUI : public Screen {
public:
    void Awake() override;
    void OpenLater() override;
    void Dispose() override;

private:
    CommonGameModule::SettingSwitch sound{this, "audio"}, music{this, "music"}, vibration{this, "vibration"};
    Outlet<Button> btn_cancel{this, "btn_cancel"}, btn_backHome{this, "btn_backHome"};
    Outlet<Button> btn_share{this, "btn_share"}, btn_feedBack{this, "btn_feedBack"}, btn_privacy{this, "btn_privacy"};
    Outlet<Button> btn_userAgreement{this, "btn_userAgreement"}, btn_GDPR{this, "btn_GDPR"};
};

/// While a level is played.
class PauseUI : public Screen {
public:
    void Awake() override;

private:
    CommonGameModule::SettingSwitch sound{this, "audio"}, vibration{this, "vibration"};
    Outlet<Button> btn_cancel{this, "btn_cancel"}, btn_BackHome{this, "btn_BackHome"}, btnReplay{this, "btnReplay"};
};

}  // namespace Proj_Pelk::UI::MainMenu
