#include "games/drawline/screens/InfoVictoryUI.h"

#include "sdk/managers/AdsManager.h"

using ZephSDK::AdsManager;

namespace Proj_Quib::UI::MainMenu {

void InfoVictoryUI::Awake() {
    AdsManager::Instance().SetInformationFlowUIColor(202, 157, 82, 254, 168, 82, 255, 255, 255);
}

void InfoVictoryUI::OpenLater() {
    BaseUI::OpenLater();
    feedAdId = AdsManager::Instance().ShowInformationFlowNew(InformationFlowRoot.Get(), 2);
}

void InfoVictoryUI::CloseBefore() {
    BaseUI::CloseBefore();
    AdsManager::Instance().RemoveInformationFlow(feedAdId);
}

}  // namespace Proj_Quib::UI::MainMenu
