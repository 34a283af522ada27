#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/board/views/EffectCtrl.h"

namespace DrombPuzzle::UI::MainMenu {

/// Praise for the first level that was won without a restart. It comes once.
class FirstPassLevelUI : public BaseUI {
public:
    FirstPassLevelUI() : BaseUI(EUINode::UITip) {}
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<Button> imgMask{this, "imgMask"};

private:
    NormalEffect effect{1008};
};

}  // namespace DrombPuzzle::UI::MainMenu
