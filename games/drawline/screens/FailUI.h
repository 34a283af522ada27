#pragma once
#include "framework/ui/UI.h"

namespace Proj_Quib::UI::MainMenu {

/// The level is lost: again, or home.
class FailUI : public BaseUI {
public:
    void Awake() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<SceneObject> InformationFlowRoot{this, "InformationFlowRoot"};
    Outlet<Button> btnHome{this, "btnHome"};
    Outlet<Button> btnRestart{this, "btnRestart"};
    Outlet<Button> btnShare{this, "btnShare"};
    Outlet<Text> adRewardTxt{this, "adRewardTxt"};

private:
    void OnHomeButton();
    void OnRestartButton();
    void OnShareButton();
    int feedAdId = -1;
};

}  // namespace Proj_Quib::UI::MainMenu
