#pragma once
#include "games/colourparking/toolkit/CoinFlight.h"
#include "games/colourparking/toolkit/Screen.h"

namespace Proj_Pelk::UI::MainMenu {

/// Once a day, after some minutes of play: a skin that the player lacks, else coins.
class LuckyBagUI : public Screen {
public:
    LuckyBagUI() : Screen(EUINode::UIPopup) {}
    void Awake() override;

private:
    void Claim();
    void RefreshLuckyBagState();

    Outlet<Button> Btn_Claim{this, "Btn_Claim"}, Btn_CantClaim{this, "Btn_CantClaim"}, Btn_Claimed{this, "Btn_Claimed"},
        btnClose{this, "btnClose"};
    Outlet<Text> txt_Timer{this, "txt_Timer"};
    Outlet<SpendCurrencyDisplay> GoldFlyEffect{this, "GoldFlyEffect"};
    Outlet<CoinsDisplay> coins{this, "CoinsDisplay"};
};

}  // namespace Proj_Pelk::UI::MainMenu
