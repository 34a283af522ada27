#pragma once
#include "games/drawline/line/OverLevelUI.h"

namespace Proj_Quib::UI::MainMenu {

/// The invitation to a race. Whether it is accepted or not, the next level begins.
class RaceOpenUI : public OverLevelUI {
public:
    RaceOpenUI() : OverLevelUI(EUINode::UIPopup) {}
    void Awake() override;
    void OpenLater() override;

    Outlet<Button> btnGo{this, "btnGo"};
    Outlet<Button> btnClose{this, "btnClose"};
    Outlet<Text> txttime{this, "txttime"};
    Outlet<Text> txtExplain{this, "txtExplain"};

private:
    void OnGoButton();
    void OnCloseButton();
};

}  // namespace Proj_Quib::UI::MainMenu
