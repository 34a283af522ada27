#pragma once
#include "games/watersort/toolkit/UtilityPopUIBase.h"

namespace DrombPuzzle::UI::MainMenu {

/// A popup above the banner: what events and modes show on the home screen.
class EventPopUI : public UtilityPopUIBase {
public:
    void Awake() override;
    void CloseBefore() override;

protected:
    explicit EventPopUI(EUINode node = EUINode::UITip) : UtilityPopUIBase(node) {}
    /// A button that clicks, does what it is for, and closes the window.
    void Leave(const Outlet<Button>& button, std::function<void()> action = {});
    /// Coins that are won while it is open fly to the purse when it closes.
    void CountCoins();

private:
    bool isLeaving = false, winsCoins = false;
};

}  // namespace DrombPuzzle::UI::MainMenu
