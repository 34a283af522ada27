#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// Says for a moment how the level ended, before the result comes. Argument: won.
class GameCompleteBeforeUI : public ParkingScreen {
public:
    GameCompleteBeforeUI() : ParkingScreen(EUINode::UITip) {}
    void InitializeComponent() override;

private:
    Outlet<Text> title_txt{this, "title_txt"};
    Outlet<SceneObject> Won{this, "Won"}, Lost{this, "Lost"};  // ribbons
};

}  // namespace Proj_Tavik::UI::MainMenu
