#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// Coins that fly across the screen at `Msg::FlyGold`. Open as long as the game runs.
class FlyGoldUI : public ParkingScreen {
public:
    FlyGoldUI() : ParkingScreen(EUINode::UITip) {}
    void OpenLater() override;

private:
    void Fly(const Args& args);
    SceneObject* TakeCoin();

    Outlet<Image> flyGold_img{this, "flyGold_img"};
    std::deque<Ref<SceneObject>> coins;  // at rest
};

}  // namespace Proj_Tavik::UI::MainMenu
