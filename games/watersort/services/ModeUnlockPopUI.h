#pragma once
#include "games/watersort/services/EventPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// Tells that a mode can be played from now on. That it was told is kept as soon as it shows.
class ModeUnlockPopUI : public EventPopUI {
public:
    void Awake() override;
    void CloseBefore() override;

    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnOK{this, "btnOK"};
    Outlet<Image> imgMask{this, "imgMask"};

protected:
    virtual void Unlock() = 0;
    /// The player has read it.
    virtual void OnRead() {}
    void RegisterClickEvents() override;
};

}  // namespace DrombPuzzle::UI::MainMenu
