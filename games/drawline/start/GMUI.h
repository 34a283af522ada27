#pragma once
#include "games/drawline/line/OverLevelUI.h"

namespace Proj_Quib::UI::MainMenu {

/// For testers: jumps to any level, gives coins.
class GMUI : public OverLevelUI {
public:
    void Awake() override;

    Outlet<Button> btn_skip{this, "btn_skip"};
    Outlet<engine::InputField> InputField{this, "InputField"};
    Outlet<Button> btn_clsoe{this, "btn_clsoe"};
    Outlet<Button> btn_TestSkin{this, "btn_TestSkin"};
    Outlet<engine::InputField> tesSkin_InputField{this, "tesSkin_InputField"};
    Outlet<Button> btn_AddMoney{this, "btn_AddMoney"};

private:
    void OnJumpButton();
    void OnCloseButton();
    void OnTestButton();
    void OnAddMoneyButton();
};

}  // namespace Proj_Quib::UI::MainMenu
