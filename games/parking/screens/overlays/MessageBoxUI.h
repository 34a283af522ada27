#pragma once
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik::UI::MainMenu {

/// Short texts that come and go by themselves: `Msg::ShowMsg`. Open as long as the game runs.
class MessageBoxUI : public ParkingScreen {
public:
    MessageBoxUI() : ParkingScreen(EUINode::UIMessage) {}
    void OpenLater() override;

private:
    void ShowMsg(const Args& args);
    void ShowMsgCustom(const Args& args);

    Outlet<SceneObject> msg{this, "msg"};
    Outlet<Text> msgTxt{this, "msgTxt"};
};

}  // namespace Proj_Tavik::UI::MainMenu
