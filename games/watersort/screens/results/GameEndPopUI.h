#pragma once
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// Nothing can be poured any more. The player may look at the board again, or go on to the question whether to restart.
class GameEndPopUI : public UtilityPopUIBase {
public:
    GameEndPopUI() : UtilityPopUIBase(EUINode::UIAlert) {}
    void Awake() override;
    void Refresh() override;
    /// Keeps the reason in sight on the in-level screen, for whoever closes an offer of help.
    static void ShowNoWayTip();

    Outlet<Text> texTip{this, "texTip"};
    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnBack{this, "btnBack"};
    Outlet<Button> btnRestart{this, "btnRestart"};

protected:
    void RegisterClickEvents() override;

private:
    void CloseNotice();
};

}  // namespace DrombPuzzle::UI::MainMenu
