#include "games/watersort/screens/home/HomeUI.h"

#include "framework/core/settings/SDKExtension.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/GameServices.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/data/UtilityHelper.h"
#include "games/watersort/home/HomeInUse.h"
#include "games/watersort/screens/home/LoadingUI.h"
#include "games/watersort/skins/NewSkinUIControl.h"
#include "games/watersort/toolkit/UI_Name.h"
#include "sdk/managers/AppUserManager.h"

namespace DrombPuzzle::UI::MainMenu {

// --- opening ---

void HomeUI::InitializeComponent() {
    BaseUI::InitializeComponent();
    isStartShow = GetArg<bool>(0);
    UtilityHelper::ChangeFont(gameObject.Get());
    SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowGameBanHao, {btnArticle.Get()});
    SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowOppoGameCenter, {btnMoreGame.Get()});
    GameServices::I().CloseBgAudio();
    objMoreGame->SetActive(ProcessControl::I().channelInfo.first == 1);
}

void HomeUI::Refresh() {
    if (!isStartShow) return;
    RefreshBgSkin();
    NewSkinUIControl::I().bgSkinControl.AddRefreshSkinAction(Bind<&HomeUI::RefreshBgSkin>(this));
}

void HomeUI::RefreshBgSkin() { NewSkinUIControl::I().bgSkinControl.ShowOn(imgBg.Get()); }

void HomeUI::OpenLater() {
    BaseUI::OpenLater();
    if (isStartShow) StartGame();
    if (auto* loading = UIModule::I().GetUI<LoadingUI>()) loading->CloseProAnim();
}

void HomeUI::StartGame() {
    if (!ProcessControl::I().isUseApplicationGame) ShowAntiAddictionTip();
    GameFrameEntry::EnterHomeUI();
    for (SceneObject* part : {objSDK.Get(), btnStart.Object(), btnSetting.Object(), btnMoreGame.Object()})
        part->SetActive(true);
    AddClick(btnStart, &HomeUI::EnterHome);
    AddClick(btnSetting, &HomeUI::OpenSetting);
    AddClick(btnMoreGame, [] { AudioCtrl::PlayAudio(SoundId::Click); });
}

// --- ways on ---

void HomeUI::EnterHome() {
    if (std::exchange(isLeaving, true)) return;
    AudioCtrl::PlayAudio(SoundId::Click);
    HomeInUse::Open();
    GameServices::I().PlayBgAudio();
    CloseSelf();
}

void HomeUI::OpenSetting() {
    AudioCtrl::PlayAudio(SoundId::Click);
    CloseAntiAddictionTip();
    UIModule::I().Open(Switches().settingUIName, "SettingUI", Args::Of(UI_Name::HomeUI));
}

void HomeUI::CloseBefore() {
    BaseUI::CloseBefore();
    CloseAntiAddictionTip();
    NewSkinUIControl::I().bgSkinControl.RemoveRefreshSkinAction(Bind<&HomeUI::RefreshBgSkin>(this));
}

void HomeUI::CloseAntiAddictionTip() { ZephSDK::AppUserManager::Instance().CloseAntiAddiction(); }
void HomeUI::ShowAntiAddictionTip() { ZephSDK::AppUserManager::Instance().ShowAntiAddiction(false, -5, "#ffffff", ""); }

}  // namespace DrombPuzzle::UI::MainMenu
