#pragma once
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// Asks before a level begins anew.
class GameRestartUI : public UtilityPopUIBase {
public:
    GameRestartUI() : UtilityPopUIBase(EUINode::UIAlert) {}
    void Awake() override;

    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<Button> btnRestart{this, "btnRestart"};

protected:
    void RegisterClickEvents() override;

private:
    void Resume();
    void Restart();
};

}  // namespace DrombPuzzle::UI::MainMenu
