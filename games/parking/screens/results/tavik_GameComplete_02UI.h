#pragma once
#include "games/parking/screens/results/GameCompleteUI.h"
#include "games/parking/toolkit/Roulette.h"

namespace Proj_Tavik::UI::MainMenu {

/// The result with a roulette: a video multiplies the gold by what is lit.
class tavik_GameComplete_02UI : public GameCompleteUI {
public:
    void OpenLater() override;

protected:
    void ShowContinue() override;

private:
    void Take(int gold);
    Routine FlyGoldAndGoOn();

    bool claimed = false;
    Roulette roulette{this, "Txt_Gold"};
    Outlet<Button> btn_next{this, "btn_next"};
};

}  // namespace Proj_Tavik::UI::MainMenu
