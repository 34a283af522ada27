#pragma once
#include "engine/canvas/Controls.h"
#include "engine/tween/Tween.h"
#include "shell/AudioPlay.h"

namespace GCFramework {

/// The menu's settings: three switches drawn as sliders, and buttons that the SDK serves. The menu switches it on.
class SettingUI : public Component {
public:
    Ref<Button> btn_close, btn_setting, btn_music, btn_audio, btn_vibration;
    Ref<Button> btn_share, btn_feeback, btn_PrivacyPolicy, btn_UserProtocol, btn_GDPR;
    Ref<Slider> Slider_music, Slider_audio, Slider_vibration;
    Ref<SceneObject> mask_musicRect, mask_audioRect, mask_vibrationRect;
    Ref<SceneObject> music_on, music_handle_on, music_handle_off;
    Ref<SceneObject> audio_on, audio_handle_on, audio_handle_off;
    Ref<SceneObject> vibration_on, vibration_handle_on, vibration_handle_off;
    Ref<AudioPlay> audioPlay;
    Ref<SceneObject> panel;
    Ref<SceneObject> agreementTip;  // until it has been opened; the gear in the menu wears the same
    FIELDS(btn_close, btn_setting, btn_music, btn_audio, btn_vibration, btn_share, btn_feeback, btn_PrivacyPolicy,
           btn_UserProtocol, btn_GDPR, Slider_music, Slider_audio, Slider_vibration, mask_musicRect, mask_audioRect,
           mask_vibrationRect, music_on, music_handle_on, music_handle_off, audio_on, audio_handle_on, audio_handle_off,
           vibration_on, vibration_handle_on, vibration_handle_off, audioPlay, panel, agreementTip)

    void OnCreated() override;
    void OnEnabled() override;
    void OnDisabled() override;
    void OnUpdate() override;

private:
    void FitPanel();
    /// One of the three, with what shows it.
    struct Switch {
        Ref<Slider>& slider;
        Ref<SceneObject>&mask, &on, &handleOn, &handleOff;
        bool unscaled;
        Tween moving;
    };
    void Place(const Switch& each, float value);
    void SetIcons(const Switch& each, bool on);
    void Turn(Switch& each, bool on);
    void ClickSound();
    void Close();
    void ClickMusic();
    void ClickAudio();
    void ClickVibration();

    Switch music{Slider_music, mask_musicRect, music_on, music_handle_on, music_handle_off, true, {}};
    Switch audio{Slider_audio, mask_audioRect, audio_on, audio_handle_on, audio_handle_off, true, {}};
    Switch vibration{
        Slider_vibration, mask_vibrationRect, vibration_on, vibration_handle_on, vibration_handle_off, false, {}};
};

}  // namespace GCFramework
