#pragma once
#include "framework/ui/UI.h"

namespace Proj_Sarn::UI::MainMenu {

/// After a level: stars and gold, then the next one.
class SettleUI : public BaseUI {
public:
    void Awake() override;

    Outlet<Text> textLevel{this, "textLevel"};
    Outlet<Button> btnCommonGold{this, "btnCommonGold"};

private:
    void Claim();
};

}  // namespace Proj_Sarn::UI::MainMenu
