#pragma once
#include "engine/canvas/Layouts.h"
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
    Outlet<SceneObject> Board{this, "Board"};
    Outlet<GridLayout> Pages{this, "Pages"};

private:
    void RefreshToggles();
    void SetShake(bool on);
    void SetVoice(bool on);
    bool isClick = false;
};

}  // namespace Proj_Sarn::UI::MainMenu
