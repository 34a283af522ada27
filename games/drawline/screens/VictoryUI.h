#pragma once
#include "framework/ui/UI.h"

namespace Proj_Quib::UI::MainMenu {

/// A won level. Opened once, when the game starts, and then only shown and hidden.
class VictoryUI : public BaseUI {
public:
    void Awake() override;
    void SetActive(bool on);

    Outlet<Button> btn_Continue{this, "btn_Continue"};
};

}  // namespace Proj_Quib::UI::MainMenu
