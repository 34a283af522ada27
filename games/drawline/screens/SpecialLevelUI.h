#pragma once
#include "framework/ui/UI.h"

namespace Proj_Quib::UI::MainMenu {

/// Offers a special level, after each fifth one.
class SpecialLevelUI : public BaseUI {
public:
    SpecialLevelUI() : BaseUI(EUINode::UIPopup) {}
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
