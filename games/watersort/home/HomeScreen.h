#pragma once
#include "framework/ui/BaseUI.h"
#include "games/watersort/home/HomeTypes.h"

namespace DrombPuzzle {

/// A home screen that is open. There are two, see `HomeInUse`.
class HomeScreen : public GameFramework::BaseUI {
public:
    using BaseUI::BaseUI;

    /// Shows the next popup if nothing is in its way. `force`: also while another page is shown.
    virtual void CheckShowPopUI(bool force) = 0;
    /// The cover is up while a window that was opened from here is open.
    virtual void SetImgFillMask(bool show) = 0;
    /// An entry has changed.
    virtual void RefreshEntries() {}
    virtual void TurnTo(PageType /*page*/) {}
    /// To what the player has collected, also from a window over the screen.
    virtual void GotoTrophyReward(RewardPageName /*list*/) {}
    /// To the page of pictures, where it has one.
    virtual void GotoDrombPuzzle() {}

    // --- its purse ---
    /// Up to what the player has, while coins fly there.
    virtual void CountCoinsFrom(int before) = 0;
    virtual void RefreshCoinButton() = 0;
};

}  // namespace DrombPuzzle
