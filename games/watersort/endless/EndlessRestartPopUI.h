#pragma once
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// The board of an endless run can be dealt anew a few times.
class EndlessRestartPopUI : public UtilityPopUIBase {
public:
    EndlessRestartPopUI() : UtilityPopUIBase(EUINode::UITip) {}
    void Awake() override;
    void Refresh() override;

    Outlet<Text> texTimeTip{this, "texTimeTip"};
    Outlet<Button> btnRestart{this, "btnRestart"};
    Outlet<Button> btnBackGame{this, "btnBackGame"};
    Outlet<Button> btnClose{this, "btnClose"};

protected:
    void RegisterClickEvents() override;

private:
    void Back();
    void Restart();
};

}  // namespace DrombPuzzle::UI::MainMenu
