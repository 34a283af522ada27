#pragma once
#include "framework/ui/UI.h"

// Windows that are all template.
namespace Proj_Pelk::UI::MainMenu {

/// While the game starts.
class LoadingUI : public BaseUI {
public:
    LoadingUI() : BaseUI(EUINode::UIAlert) {}
};

/// Entries of activities. Nothing opens it yet, and whoever closes all windows over the board spares it.
class ActivityUI : public BaseUI {
    Outlet<SceneObject> layoutGroup{this, "layoutGroup"};
    Outlet<Button> testBtn{this, "testBtn"}, trafficBtn{this, "trafficBtn"}, friendBtn{this, "friendBtn"};
    Outlet<Text> testDes{this, "testDes"}, trafficDes{this, "trafficDes"};
};

}  // namespace Proj_Pelk::UI::MainMenu
