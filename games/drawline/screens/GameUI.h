#pragma once
#include "framework/components/UIVideoBtn.h"
#include "framework/ui/UI.h"

namespace Proj_Quib::UI::MainMenu {

/// Lies over a level while it is played.
class GameUI : public BaseUI {
public:
    void Awake() override;
    void Refresh() override;

    Outlet<Button> Restart{this, "Restart"};
    Outlet<Text> levelID{this, "levelID"};
};

}  // namespace Proj_Quib::UI::MainMenu
