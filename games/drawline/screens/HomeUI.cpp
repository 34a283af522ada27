#include "games/drawline/screens/HomeUI.h"

#include "framework/core/settings/SDKExtension.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/screens/GameUI.h"
#include "games/drawline/screens/PauseUI.h"
#include "games/drawline/skin/SkinUI.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppUserManager.h"
#include "sdk/managers/ZephSDKManager.h"

namespace Proj_Quib::UI::MainMenu {

void HomeUI::Awake() {
    AddClick(btnStart, &HomeUI::OnStartButton);
    AddClick(btnSetting, [] { UIModule::I().Show<PauseUI>(); });
    AddClick(btnSkin, [] { UIModule::I().Show<SkinUI>(); });
    SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowGameBanHao, {btnBanhao.Get()});
    DovTool::LogDov(Format("SDKOpenFunction.ShowGameBanHao.IsOpen():{0}",
                           SDKExtension::IsOpen(SDKOpenFunction::ShowGameBanHao, false)));
    DovTool::LogDov(
        Format("ZephSDKManager.Instance.GetSDKOpenFunctionState(SDKOpenFunction.ShowGameBanHao,false):{0}",
               ZephSDK::ZephSDKManager::Instance().GetSDKOpenFunctionState(SDKOpenFunction::ShowGameBanHao, false)));
    DovTool::LogDov(
        Format("SDKToolManager.Instance.GetGameBanHaoType() == 0:{0}", ZephSDK::SDKToolManager::GetGameBanHaoType()));
    ZephSDK::AppUserManager::Instance().ShowAntiAddiction(false, -30, "#FFFFFF", "");
    Level::LevelControl::I().scope.Start(StartLevelSoon());
}

Routine HomeUI::StartLevelSoon() {
    co_await Seconds(0.25f);
    Level::LevelControl::I().Relax_Start();
}

void HomeUI::OnStartButton() {
    UIModule::I().Show<GameUI>();
    Levels().IsStartGame = true;
    CloseSelf();
}

void HomeUI::CloseBefore() {
    BaseUI::CloseBefore();
    ZephSDK::AppUserManager::Instance().CloseAntiAddiction();
}

void HomeUI::Dispose() {
    BaseUI::Dispose();
    ZephSDK::AppUserManager::Instance().CloseAntiAddiction();
}

}  // namespace Proj_Quib::UI::MainMenu
