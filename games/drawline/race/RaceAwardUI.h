#pragma once
#include "games/drawline/line/OverLevelUI.h"

namespace Proj_Quib::UI::MainMenu {

/// The race is won. Opened with rank and coins, which are booked already: the window shows them fly.
class RaceAwardUI : public OverLevelUI {
public:
    RaceAwardUI() : OverLevelUI(EUINode::UIPopup) {}
    void Awake() override;
    void Dispose() override;

    Outlet<Image> imgAwardIcon{this, "imgAwardIcon"};
    Outlet<Text> txtRank{this, "txtRank"};
    Outlet<Button> btnGet{this, "btnGet"};
    Outlet<Text> txtcoinNum{this, "txtcoinNum"};
    Outlet<SceneObject> GoldIconItem{this, "GoldIconItem"};
    Outlet<SceneObject> img_money{this, "img_money"};
    Outlet<Text> txt_moneyValue{this, "txt_moneyValue"};
    Outlet<Image> imgCion{this, "imgCion"};

private:
    Routine Collect();
    int coins = 0;
    bool canCollect = true;
};

}  // namespace Proj_Quib::UI::MainMenu
