#pragma once
#include "games/packing/screens/Screen.h"

namespace Proj_Sarn::UI::MainMenu {

/// Asks before a level begins anew, then tells that it has.
class RestartUI : public Screen {
public:
    RestartUI() : Screen(EUINode::UIWindow, EUIAnim::FadeIn, EUIAnim::FadeOut) {}
    void Awake() override;
    void SetRestartView(bool ask);

    CommonGameModule::BoardHold hold;
    Outlet<Text> textTitle{this, "textTitle"};
    Outlet<Button> btnClose{this, "btnClose"}, btnRestart{this, "btnRestart"}, btnContinue{this, "btnContinue"},
        btnResetContinue{this, "btnResetContinue"};
    Outlet<SceneObject> Restart{this, "Restart"}, Reset{this, "Reset"};

private:
    void Again();
};

}  // namespace Proj_Sarn::UI::MainMenu
