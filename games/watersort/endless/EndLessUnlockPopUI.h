#pragma once
#include "games/watersort/data/EffectCtrl.h"
#include "games/watersort/services/EventPopUI.h"

namespace DrombPuzzle::UI::MainMenu {

/// The endless mode opens.
class EndLessUnlockPopUI : public EventPopUI {
public:
    void OpenLater() override;
    void CloseBefore() override;

    Outlet<Button> btnExit{this, "btnExit"};
    Outlet<Button> btnOK{this, "btnOK"};
    Outlet<Image> imgMask{this, "imgMask"};

protected:
    void RegisterClickEvents() override;

private:
    NormalEffect stars{1006};
};

}  // namespace DrombPuzzle::UI::MainMenu
