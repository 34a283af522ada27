#pragma once
#include "framework/ui/UI.h"

namespace Proj_Quib::UI::MainMenu {

/// A start screen. Nothing opens it: the game begins in its level.
class HomeUI : public BaseUI {
public:
    void Awake() override;
    void CloseBefore() override;
    void Dispose() override;

    Outlet<Image> btnStart{this, "btnStart"};
    Outlet<Button> btnSetting{this, "btnSetting"};
    Outlet<Button> btnSkin{this, "btnSkin"};
    Outlet<Button> btnBanhao{this, "btnBanhao"};

private:
    void OnStartButton();
    static Routine StartLevelSoon();
};

}  // namespace Proj_Quib::UI::MainMenu
