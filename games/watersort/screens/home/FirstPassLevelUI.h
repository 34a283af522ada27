#pragma once
#include "framework/ui/UI.h"
#include "games/watersort/data/EffectCtrl.h"

namespace DrombPuzzle::UI::MainMenu {

/// Praise for the first level that was won without a restart. It comes once.
class FirstPassLevelUI : public BaseUI {
public:
    FirstPassLevelUI();
    void InitializeComponent() override;
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<Button> imgMask{this, "imgMask"};

private:
    NormalEffect effect;
};

}  // namespace DrombPuzzle::UI::MainMenu
