#pragma once
#include "games/packing/screens/Screen.h"

namespace Proj_Sarn::UI::MainMenu {

class SettingUI : public Screen {
public:
    void Awake() override;

    CommonGameModule::BoardHold hold;
    Outlet<Button> btnClose{this, "btnClose"}, btnShakeOn{this, "btnShakeOn"}, btnShakeOff{this, "btnShakeOff"},
        btnVoiceOn{this, "btnVoiceOn"}, btnVoiceOff{this, "btnVoiceOff"}, btnShare{this, "btnShare"},
        btnGDPR{this, "btnGDPR"}, btnFeedback{this, "btnFeedback"}, btnPivacy{this, "btnPivacy"},
        btnUserDeal{this, "btnUserDeal"}, btnHome{this, "btnHome"};

private:
    void RefreshToggles();
    void SetShake(bool on);
    void SetVoice(bool on);
    bool isClick = false;
};

}  // namespace Proj_Sarn::UI::MainMenu
