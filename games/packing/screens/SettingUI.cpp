#include "games/packing/screens/SettingUI.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/audio/AudioData.h"
#include "framework/data/DataManagerPool.h"
#include "games/packing/data/LevelDataManager.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppUserManager.h"

namespace Proj_Sarn::UI::MainMenu {

void SettingUI::Awake() {
    RefreshToggles();
    const std::pair<SDKOpenFunction, Button*> pages[] = {{SDKOpenFunction::ShowShare, btnShare.Get()},
                                                         {SDKOpenFunction::GDPRUser, btnGDPR.Get()},
                                                         {SDKOpenFunction::ShowFeedback, btnFeedback.Get()},
                                                         {SDKOpenFunction::ShowPolicy, btnPivacy.Get()},
                                                         {SDKOpenFunction::ShowUserProtocol, btnUserDeal.Get()}};
    for (const auto& [function, button] : pages) SDKExtension::BindFunctionBtn(function, {button});
    AddClick(btnClose, [this] {
        if (std::exchange(isClick, true)) return;
        AudioHelp::PlayClickAudio();
        CloseSelf();
    });
    AddClick(btnShakeOn, &SettingUI::SetShake, false);
    AddClick(btnShakeOff, &SettingUI::SetShake, true);
    AddClick(btnVoiceOn, &SettingUI::SetVoice, false);
    AddClick(btnVoiceOff, &SettingUI::SetVoice, true);
    AddClick(btnHome, &GameFrameEntry::BackToGameGameMenu);
    OnTap(btnShare, [] { ZephSDK::AppUserManager::Instance().ShowShareApp(0, "", ""); });
    for (const auto* button : {&btnGDPR, &btnFeedback}) AddClick(*button, &AudioHelp::PlayClickAudio);
    for (const auto* button : {&btnPivacy, &btnUserDeal})
        AddClick(*button, [] {
            if (auto records = DataManagerPool::GetModel<LevelDataManager>()) records->SetIsShowUserDeal(true);
        });
}

void SettingUI::RefreshToggles() {
    const bool voice = GlobalData::SoundGameVolume >= 0.01f, shake = GlobalData::Vibration == 1;
    btnVoiceOn->Owner()->SetActive(voice);
    btnVoiceOff->Owner()->SetActive(!voice);
    btnShakeOn->Owner()->SetActive(shake);
    btnShakeOff->Owner()->SetActive(!shake);
}

void SettingUI::SetShake(bool on) {
    GlobalData::Vibration = on ? 1 : 0;
    AudioHelp::PlayClickAudio();
    if (on) ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(10, 1);
    RefreshToggles();
}

void SettingUI::SetVoice(bool on) {
    const float volume = on ? 1 : 0;
    GlobalData::MusicGameVolume = volume;
    GlobalData::SoundGameVolume = volume;
    for (VoiceType kind : {VoiceType::Music, VoiceType::Sound})
        MsgDispatcher::SendMessage(GlobalEventType::GlobalVolumeChange, {kind, volume});
    if (on) AudioHelp::PlayClickAudio();
    RefreshToggles();
}

}  // namespace Proj_Sarn::UI::MainMenu
