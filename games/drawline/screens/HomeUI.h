#pragma once
#include "framework/ui/UI.h"

namespace Proj_Quib::UI::MainMenu {

/// The start screen, before the level that comes: reached from a lost one.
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
