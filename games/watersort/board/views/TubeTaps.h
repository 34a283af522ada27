#pragma once

namespace DrombPuzzle {

namespace UI::MainMenu {
class CupItem;
}

/// Where a finger meets a tube. What a tap does is up to the state that the tube is in: see `CupStateBase::OnClick`.
class TubeTaps {
public:
    explicit TubeTaps(UI::MainMenu::CupItem* tube) : tube(tube) {}

    void Listen();
    /// A finger comes down where the tube stands when it doesn't pour, and on nothing else.
    bool IsTouchedAtHome() const;

private:
    void Click();
    /// For players who drag: the tube under the finger is the target.
    void Enter();
    void Exit();

    UI::MainMenu::CupItem* const tube;
    bool isClicking = false;
};

}  // namespace DrombPuzzle
