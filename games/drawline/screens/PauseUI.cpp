#include "games/drawline/screens/PauseUI.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/audio/AudioManager.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/lang/LangModule.h"
#include "framework/ui/OptionalParts.h"
#include "framework/ui/TransitionAnima.h"
#include "games/drawline/data/Messages.h"
#include "games/drawline/level/InsertControl.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/AppUserManager.h"

namespace Proj_Quib::UI::MainMenu {

void PauseUI::Awake() {
    AddClick(musicSwitch, &PauseUI::OnSoundSwitch);
    AddClick(shockSwitch, &PauseUI::OnVibrationSwitch);
    AddClick(Share, [] {
        const std::string title = LangModule::I().Get("Velmor.title");
        ZephSDK::AppUserManager::Instance().ShowShareApp(0, title, title);
    });
    AddClick(Exit, &PauseUI::OnResume);
    AddClick(BtnBackHome, [] {
        TransitionAnima::I().Show();
        GameFrameEntry::BackToGameGameMenu();
    });
    AddClick(GDPR, [] { ZephSDK::AdsManager::Instance().HideBanner(); });  // it would cover the page that comes
    SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowPolicy, {btnPrivacyPolicy.Get()});
    SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowUserProtocol, {btnUserAgreement.Get()});
    SDKExtension::BindFunctionBtn(SDKOpenFunction::GDPRUser, {GDPR.Get()});
    SDKExtension::BindFunctionBtn(SDKOpenFunction::ShowFeedback, {Feedback.Get()});
    ShowGdpr();
}

void PauseUI::OpenLater() {
    BaseUI::OpenLater();
    ShowGdpr();
}

void PauseUI::ShowGdpr() {
    if (GDPR) GDPR->Owner()->Parent()->SetActive(GDPR->Owner()->ActiveSelf());
}

void PauseUI::Refresh() {
    const bool sound = GlobalData::SoundGameVolume > 0.5f, vibration = GlobalData::Vibration > 0;
    Show(switchImg, sound);
    Show(switchImg2, !sound);
    Show(shockImg, vibration);
    Show(shockImg2, !vibration);
}

void PauseUI::OnSoundSwitch() {
    const bool on = GlobalData::SoundGameVolume > 0.5f;
    AudioManager::Instance().SetGameVolume(on ? 0.f : 1.f);
    if (on) UIAudioManager::Instance().StopParallelNode(VoiceType::Sound);
    Refresh();
}

void PauseUI::OnVibrationSwitch() {
    const bool on = GlobalData::Vibration > 0;
    GlobalData::Vibration = on ? 0 : 1;
    if (!on) ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(0, 1);
    Refresh();
}

void PauseUI::OnResume() {
    MsgDispatcher::SendMessage(Msg::CheckDrawLine);
    Insert::InsertControl::I().ShowBanner();
    CloseSelf();
}

}  // namespace Proj_Quib::UI::MainMenu
