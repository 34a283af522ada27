#include "shell/SettingUI.h"

#include "engine/input/Input.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/audio/AudioData.h"
#include "framework/data/UserDataPrefs.h"
#include "framework/tools/CLog.h"
#include "framework/ui/UIExtension.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppUserManager.h"
#include "sdk/managers/ZephSDKManager.h"

using namespace GameFramework;
using namespace ZephSDK;

namespace GCFramework {

// --- open ---

void SettingUI::OnCreated() {
    UIExtension::AddClick(btn_close.Get(), Bind<&SettingUI::Close>(this));
    UIExtension::AddClick(btn_audio.Get(), Bind<&SettingUI::ClickAudio>(this));
    UIExtension::AddClick(btn_vibration.Get(), Bind<&SettingUI::ClickVibration>(this));
    UIExtension::AddClick(btn_music.Get(), Bind<&SettingUI::ClickMusic>(this));

    // The SDK adds its own action first, and shows a button only while it serves it.
    const struct {
        const Ref<Button>& button;
        SDKOpenFunction function;
        std::function<void()> also;
    } served[] = {
        {btn_share, SDKOpenFunction::ShowShare, [] { AppUserManager::Instance().ShowShareApp(0, "", ""); }},
        {btn_GDPR, SDKOpenFunction::GDPRUser, [] {}},
        {btn_UserProtocol, SDKOpenFunction::ShowUserProtocol,
         [this] {
             GlobalData::ClickUserProtocol = 1, UserDataPrefs::OnSave();
             if (agreementTip) agreementTip->SetActive(false);
         }},
        {btn_feeback, SDKOpenFunction::ShowFeedback, [] {}},
        {btn_PrivacyPolicy, SDKOpenFunction::ShowPolicy, [] {}},
    };
    for (const auto& [button, function, also] : served) {
        if (!button) continue;
        SDKExtension::BindFunctionBtn(function, {button.Get()});
        UIExtension::AddClick(button.Get(), Delegate<>(this, [this, also = also] { ClickSound(), also(); }));
    }
    CLog::LogByColor(1, 0, 0, 1, "是否显示隐私政策协议：", SDKToolManager::Instance().IsShowPolicy());

    const std::pair<Switch&, float> stored[] = {{audio, GlobalData::SoundGameVolume},
                                                {vibration, static_cast<float>(GlobalData::Vibration.Get())},
                                                {music, GlobalData::MusicGameVolume}};
    for (const auto& [each, value] : stored) {
        Place(each, value);
        SetIcons(each, value == 1);
    }
}

void SettingUI::OnEnabled() {
    if (btn_setting) btn_setting->Owner()->SetActive(false);
    if (agreementTip) agreementTip->SetActive(GlobalData::ClickUserProtocol == 0);
    FitPanel();
    ZephSDKManager::Instance().IsIgnoreBackKey = true;
}

void SettingUI::OnDisabled() {
    if (auto* sdk = ZephSDKManager::TryGet()) sdk->IsIgnoreBackKey = false;
}

/// The phone's back key closes them, for the menu as the button does; over the menu it asks whether to leave the app.
void SettingUI::OnUpdate() {
    if (btn_close && Input::Pressed(Key::Back)) btn_close->Click();
}

/// As high as its buttons need; the SDK serves some of them.
void SettingUI::FitPanel() {
    if (!panel || !btn_share) return;
    const std::vector<SceneObject*>& links = btn_share->Owner()->Parent()->Children();
    const auto shown = std::count_if(links.begin(), links.end(), [](SceneObject* link) { return link->ActiveSelf(); });
    constexpr float switches = 590, row = 140;
    panel->SetHeight(switches + row * static_cast<float>((shown + 1) / 2));
}

// --- switches ---

void SettingUI::Place(const Switch& each, float value) {
    if (each.slider) each.slider->SetValue(value);
    if (each.mask) each.mask->SetSize({value * 120, 80});
}

void SettingUI::SetIcons(const Switch& each, bool on) {
    for (const Ref<SceneObject>& icon : {each.on, each.handleOn})
        if (icon) icon->SetActive(on);
    if (each.handleOff) each.handleOff->SetActive(!on);
}

void SettingUI::Turn(Switch& each, bool on) {
    each.moving.Stop();
    if (on) SetIcons(each, true);
    const float from = on ? 0.f : 1.f;
    each.moving = Tween::Run([this, &each, from](float part) { Place(each, std::abs(from - part)); }, 0.3f)
                      .Under(this)
                      .SetUnscaled(each.unscaled);
    if (!on) each.moving.OnComplete([this, &each] { SetIcons(each, false); });
    UserDataPrefs::OnSave();  // no game runs that would do it
}

namespace {

/// Turns a volume over and tells everybody; one that lies in between stays. Answers whether it changed.
bool TurnVolume(const Stored<float>& volume, VoiceType kind) {
    const float before = volume;
    if (before > 0.99f) volume = 0.f;
    if (before < 0.01f) volume = 1.f;
    MsgDispatcher::SendMessage(GlobalEventType::GlobalVolumeChange, {kind, volume.Get()});
    return volume != before;
}

}  // namespace

void SettingUI::ClickMusic() {
    ClickSound();
    if (TurnVolume(GlobalData::MusicGameVolume, VoiceType::Music)) Turn(music, GlobalData::MusicGameVolume == 1.f);
}

void SettingUI::ClickAudio() {
    ClickSound();
    if (TurnVolume(GlobalData::SoundGameVolume, VoiceType::Sound)) Turn(audio, GlobalData::SoundGameVolume == 1.f);
}

void SettingUI::ClickVibration() {
    ClickSound();
    const bool on = GlobalData::Vibration == 0;
    GlobalData::Vibration = on;
    if (on) SDKToolManager::Instance().VibrateStatic_Override(100, 1);
    Turn(vibration, on);
}

void SettingUI::ClickSound() {
    if (audioPlay) audioPlay->PlayButtonClick();
}

// --- close ---

void SettingUI::Close() {
    ClickSound();
    Owner()->SetActive(false);
    if (btn_setting) btn_setting->Owner()->SetActive(true);
}

}  // namespace GCFramework
