#include "common/game/SettingSwitch.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/data/audio/AudioManager.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;

namespace CommonGameModule {

namespace {
float VolumeOf(VoiceType voice) {
    return voice == VoiceType::Music ? GlobalData::MusicGameVolume : GlobalData::SoundGameVolume;
}
}  // namespace

SettingSwitch::SettingSwitch(OutletOwner* screen, const std::string& id)
    : state(screen, "btn_" + id), slider(screen, "Slider_" + id), mask(screen, "mask_" + id + "Rect") {}

void SettingSwitch::ShowVolume(VoiceType voice) { Show(VolumeOf(voice) == 1); }
void SettingSwitch::ShowVibration() { Show(GlobalData::Vibration == 1); }

void SettingSwitch::Show(bool on) {
    if (mask) fullMask = mask->Size();
    Place(on ? 1 : 0);
    if (state) state->SetState(on ? "on" : "off");
}

void SettingSwitch::Place(float value) {
    if (slider) slider->SetValueSilently(value);
    if (mask) mask->SetSize({fullMask.x * value, fullMask.y});
}

/// Always all the way, also when it was on its way back.
void SettingSwitch::Turn(bool on) {
    constexpr float Seconds = 0.3f;
    turning.Stop();
    if (!state) return;
    if (on) state->SetState("on");
    turning = Tween::Run([this, on](float part) { Place(on ? part : 1 - part); }, Seconds)
                  .SetUnscaled()
                  .Under(state.Get())
                  .OnComplete([this, on] {
                      if (!on) state->SetState("off");
                  });
}

void SettingSwitch::ToggleVolume(std::initializer_list<VoiceType> voices) {
    const float volume = VolumeOf(*voices.begin());
    const bool turns = volume > 0.99f || volume < 0.01f;
    const bool on = volume < 0.5f;
    for (const VoiceType voice : voices)
        AudioManager::Instance().SetMusicGameVolume(voice, !turns ? volume : on ? 1.f : 0.f);
    if (turns) Turn(on);
}

void SettingSwitch::ToggleVibration() {
    const bool on = GlobalData::Vibration == 0;
    GlobalData::Vibration = on ? 1 : 0;
    if (on) ZephSDK::SDKToolManager::Instance().VibrateStatic_Override(100, 1);
    Turn(on);
}

}  // namespace CommonGameModule
