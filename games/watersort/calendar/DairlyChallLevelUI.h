#pragma once
#include "games/watersort/calendar/ChallengeUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// The daily series: how long until it begins, or how far the player has come.
class DairlyChallLevelUI : public ChallengeUI {
public:
    DairlyChallLevelUI() : ChallengeUI(EUINode::UITip) {}
    void Refresh() override;
    /// Each second.
    void RefreshDairlyTimeDown();
    void CloseBefore() override;

    Outlet<Button> btnOK{this, "btnOK"};
    Outlet<Text> texTip{this, "texTip"};
    Outlet<Text> texTimeCount{this, "texTimeCount"};

protected:
    LevelMode& Mode() const override;
    void RegisterClickEvents() override;

private:
    void RefreshStateShow();
    void RefreshProBar();
};

}  // namespace DrombPuzzle::UI::MainMenu
