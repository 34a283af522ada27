#include "games/drawline/outage/NetOutageControl.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/games/GameStartEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/UpdateManager.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/outage/NetOutageUI.h"
#include "games/drawline/screens/GameUI.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;

namespace Proj_Quib::NetOutage {

namespace {
bool Online() { return ZephSDK::SDKToolManager::GetNetworkingStateStatic() != 0; }
}  // namespace

void NetOutageControl::Init(bool pause) {
    if (!Levels().IsOpenNetOutage() || watchHandle) return;
    pauseOnOutage = pause;
    watchHandle = UpdateManager::AddHandle(&NetOutageControl::CheckOutage);
    MsgDispatcher::AddEventListener(GlobalEventType::ExitGame, &NetOutageControl::StopWatch);
}

void NetOutageControl::CheckOutage() {
    auto& levels = Level::LevelControl::I();
    if (!GameStartEntry::EnterGame || levels.CurLevelId() <= 2 || outageShown || Online()) return;
    outageShown = true;
    UIModule::I().Show<UI::MainMenu::NetOutageUI>();
    levels.netOutAge = true;
    if (UIModule::I().GetUI<UI::MainMenu::GameUI>()) levels.Relax_ReStart();
    MsgDispatcher::SendMessage(Msg::CheckDrawLine);
    if (pauseOnOutage) GameFrameEntry::PauseGame(true, true);
}

void NetOutageControl::CheckNetOutage() {
    if (!Online()) return;
    outageShown = false;
    UIModule::I().Close<UI::MainMenu::NetOutageUI>();
    Levels().netOutAge = false;
    if (pauseOnOutage) GameFrameEntry::PauseGame(false, true);
}

void NetOutageControl::StopWatch() {
    if (!watchHandle) return;
    MsgDispatcher::RemoveEventListener(GlobalEventType::ExitGame, &NetOutageControl::StopWatch);
    UpdateManager::RemoveHandleById(*watchHandle);
    watchHandle.reset();
    outageShown = false;
}

}  // namespace Proj_Quib::NetOutage
