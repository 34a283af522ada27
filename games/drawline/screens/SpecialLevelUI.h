#pragma once
#include "games/drawline/line/OverLevelUI.h"

namespace Proj_Quib::UI::MainMenu {

/// Offers a special level, after each fifth one.
class SpecialLevelUI : public OverLevelUI {
public:
    SpecialLevelUI() : OverLevelUI(EUINode::UIPopup) {}
    void Awake() override;
    void Refresh() override;

    Outlet<Button> btnPlay{this, "btnPlay"};
    Outlet<Button> btnNoPlay{this, "btnNoPlay"};
    Outlet<Text> txtCoinNUm{this, "txtCoinNUm"};

private:
    void OnPlaySpecialLevel();
    void OnSkipSpecialLevel();
};

}  // namespace Proj_Quib::UI::MainMenu
