#include "games/parking/screens/overlays/MessageBoxUI.h"

#include "engine/anim/ClipPlayer.h"
#include "framework/tools/CLog.h"

namespace Proj_Tavik::UI::MainMenu {

void MessageBoxUI::OpenLater() {
    ParkingScreen::OpenLater();
    Show(msg, false);
    Listen(Msg::ShowMsg, Bind<&MessageBoxUI::ShowMsg>(this));
    Listen(Msg::ShowMsgCustom, Bind<&MessageBoxUI::ShowMsgCustom>(this));
}

void MessageBoxUI::ShowMsg(const Args& args) {
    CLog::Log(args[0].Text());
    ShowMsgCustom(args);
}

void MessageBoxUI::ShowMsgCustom(const Args& args) {
    Show(msg, true);
    SetText(msgTxt, args[0].Text());
    if (auto* clips = msg ? msg->Get<ClipPlayer>() : nullptr) clips->Play("msgBox");
}

}  // namespace Proj_Tavik::UI::MainMenu
