#include "games/parking/screens/menu/GameSettingNewUI.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/audio/AudioManager.h"
#include "games/parking/player/Reports.h"
#include "sdk/bridge/SDKToolManager.h"
#include "sdk/managers/AppUserManager.h"

namespace Proj_Tavik::UI::MainMenu {

void GameSettingNewUI::InitializeComponent() {
    ParkingScreen::InitializeComponent();
    fullMask = mask_audioRect->Size();
    const std::pair<Switch, float> switches[] = {{Sound(), GlobalData::SoundGameVolume},
                                                 {Music(), GlobalData::MusicGameVolume},
                                                 {Vibration(), float(GlobalData::Vibration)}};
    for (const auto& [which, value] : switches) {
        ShowValue(which, value);
        if (which.state) which.state->SetState(value == 1 ? "on" : "off");
    }
}

void GameSettingNewUI::OpenLater() {
    ParkingScreen::OpenLater();
    OnTap(btn_cancel, [this] { CloseSelf(); });
    const auto tap = [this](const Outlet<StateComponent>& button, std::function<void()> action) {
        AddClick(button.Object() ? button.Object()->Get<Button>() : nullptr, [action] {
            AudioMediator::PlayClickAudio();
            action();
        });
    };
    tap(btn_audio, [this] { ToggleVolume(Sound(), VoiceType::Sound, GlobalData::SoundGameVolume); });
    tap(btn_music, [this] { ToggleVolume(Music(), VoiceType::Music, GlobalData::MusicGameVolume); });
    tap(btn_vibration, [this] { ToggleVibration(); });
    BindPages();
}

void GameSettingNewUI::BindPages() {
    const std::pair<SDKOpenFunction, const Outlet<Button>*> pages[] = {
        {SDKOpenFunction::ShowShare, &btn_share},
        {SDKOpenFunction::ShowFeedback, &btn_feedback},
        {SDKOpenFunction::ShowPolicy, &btn_PrivacyPolicy},
        {SDKOpenFunction::GDPRUser, &btn_GDPRUser},
        {SDKOpenFunction::ShowUserProtocol, &btn_UserProtocol}};
    for (const auto& [function, button] : pages) {
        if (!*button) continue;
        SDKExtension::BindFunctionBtn(function, {button->Get()});
        OnTap(*button, [share = function == SDKOpenFunction::ShowShare] {
            if (share) ZephSDK::AppUserManager::Instance().ShowShareApp(0, "", "");
        });
    }
}

// --- switches ---

void GameSettingNewUI::ShowValue(const Switch& which, float value) {
    if (which.slider) which.slider->SetValueSilently(value);
    if (which.mask) which.mask->SetSize({fullMask.x * value, fullMask.y});
}

/// Always all the way, also when it was on its way back.
void GameSettingNewUI::Turn(const Switch& which, bool on) {
    constexpr float Seconds = 0.3f;
    which.turning->Stop();
    if (on && which.state) which.state->SetState("on");
    *which.turning = Tween::Run([this, which, on](float part) { ShowValue(which, on ? part : 1 - part); }, Seconds)
                         .SetUnscaled()
                         .Under(this);
    if (!on)
        which.turning->OnComplete([which] {
            if (which.state) which.state->SetState("off");
        });
}

void GameSettingNewUI::ToggleVolume(const Switch& which, VoiceType voice, float volume) {
    const bool turns = volume > 0.99f || volume < 0.01f;  // one that lies in between is left alone
    const float value = !turns ? volume : volume > 0.5f ? 0.f : 1.f;
    AudioManager::Instance().SetMusicGameVolume(voice, value);
    if (turns) Turn(which, value > 0.5f);
}

void GameSettingNewUI::ToggleVibration() {
    const bool on = GlobalData::Vibration == 0;
    GlobalData::Vibration = on ? 1 : 0;
    if (on) ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(100, 1);
    Turn(Vibration(), on);
}

}  // namespace Proj_Tavik::UI::MainMenu
