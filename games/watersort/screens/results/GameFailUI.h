#pragma once
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// The level is lost: home, or once more.
class GameFailUI : public UtilityPopUIBase {
public:
    GameFailUI() : UtilityPopUIBase(EUINode::UIAlert) {}
    void Awake() override;

    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnRestart{this, "btnRestart"};

protected:
    void RegisterClickEvents() override;

private:
    void GoHome();
    void PlayAgain();
};

}  // namespace DrombPuzzle::UI::MainMenu
