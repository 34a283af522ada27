#include "games/drawline/screens/FailUI.h"

#include "framework/core/settings/SDKExtension.h"
#include "framework/data/lang/LangModule.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/level/ReportControl.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/AppUserManager.h"

namespace Proj_Quib::UI::MainMenu {

void FailUI::Awake() {
    AddClick(btnHome, &FailUI::OnHomeButton);
    AddClick(btnRestart, &FailUI::OnRestartButton);
    AddClick(btnShare, &FailUI::OnShareButton);
    GameFramework::SDKExtension::BindFunctionBtn(GameFramework::SDKOpenFunction::ShowShare, {btnShare.Get()});
}

void FailUI::OpenLater() {
    BaseUI::OpenLater();
    ReportControl::Instance().Report_game_fail();
    feedAdId = ZephSDK::AdsManager::Instance().ShowInformationFlow(InformationFlowRoot.Get());
}

void FailUI::OnHomeButton() {
    Level::LevelControl::I().Relax_BackToHome();
    CloseSelf();
}

void FailUI::OnRestartButton() {
    Level::LevelControl::I().Relax_ReStart();
    CloseSelf();
}

void FailUI::OnShareButton() {
    ZephSDK::AppUserManager::Instance().ShowShare(GameFramework::LangModule::I().Get("VictoryUI.ShareContent"), "");
}

void FailUI::CloseBefore() {
    BaseUI::CloseBefore();
    ZephSDK::AdsManager::Instance().RemoveInformationFlow(feedAdId);
}

}  // namespace Proj_Quib::UI::MainMenu
