#pragma once
#include "games/parking/toolkit/GoldFlight.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// The player's place in a race that is over. What it pays is his before it is shown.
class RaceResultUI : public ParkingScreen {
public:
    void InitializeComponent() override;
    void OpenLater() override;

protected:
    RaceResultUI() : ParkingScreen(EUINode::UIPopup) {}
    int rank = 0, rewardGold = 0;
    Outlet<Image> Img_Icon{this, "Img_Icon"};
};

/// Among the first three.
class RaceGetRewardUI : public RaceResultUI {
public:
    void OpenLater() override;

private:
    void Claim();
    bool claimed = false;
    Outlet<Text> Title{this, "Title"};
    Outlet<Image> Img_Box{this, "Img_Box"};
    Outlet<Text> Txt_AddGold{this, "Txt_AddGold"};
    Outlet<Text> gold_Text{this, "gold_Text"};
    Outlet<Image> gold_fly_end_Img{this, "gold_fly_end_Img"};
    Outlet<Button> Btn_ToGet{this, "Btn_ToGet"};
};

/// Behind them.
class RaceNotRewardUI : public RaceResultUI {
public:
    void OpenLater() override;

private:
    Outlet<Text> Txt_Place{this, "Txt_Place"};
    Outlet<Button> Btn_Ok{this, "Btn_Ok"};
};

}  // namespace Proj_Tavik::UI::MainMenu
