#pragma once
#include "framework/data/audio/AudioData.h"
#include "games/parking/toolkit/ParkingScreen.h"
#include "shell/widgets/StateComponent.h"

namespace Proj_Tavik::UI::MainMenu {

/// Sound, music, vibration, and the SDK's pages.
class GameSettingNewUI : public ParkingScreen {
public:
    GameSettingNewUI() : ParkingScreen(EUINode::UIAlert) {}
    void InitializeComponent() override;
    void OpenLater() override;

private:
    /// A switch: a slider whose coloured part follows its knob.
    struct Switch {
        StateComponent* state;
        Slider* slider;
        SceneObject* mask;
        Tween* turning;
    };
    void ShowValue(const Switch& which, float value);
    void Turn(const Switch& which, bool on);
    void ToggleVolume(const Switch& which, VoiceType voice, float volume);
    void ToggleVibration();
    void BindPages();
    Switch Sound() { return {btn_audio.Get(), Slider_audio.Get(), mask_audioRect.Get(), &soundTurns}; }
    Switch Music() { return {btn_music.Get(), Slider_music.Get(), mask_musicRect.Get(), &musicTurns}; }
    Switch Vibration() {
        return {btn_vibration.Get(), Slider_vibration.Get(), mask_vibrationRect.Get(), &vibrationTurns};
    }

    Vec2 fullMask;
    Tween soundTurns, musicTurns, vibrationTurns;

    Outlet<StateComponent> btn_audio{this, "btn_audio"};
    Outlet<Slider> Slider_audio{this, "Slider_audio"};
    Outlet<SceneObject> mask_audioRect{this, "mask_audioRect"};
    Outlet<StateComponent> btn_music{this, "btn_music"};
    Outlet<Slider> Slider_music{this, "Slider_music"};
    Outlet<SceneObject> mask_musicRect{this, "mask_musicRect"};
    Outlet<StateComponent> btn_vibration{this, "btn_vibration"};
    Outlet<Slider> Slider_vibration{this, "Slider_vibration"};
    Outlet<SceneObject> mask_vibrationRect{this, "mask_vibrationRect"};
    Outlet<Button> btn_share{this, "btn_share"};
    Outlet<Button> btn_feedback{this, "btn_feedback"};
    Outlet<Button> btn_PrivacyPolicy{this, "btn_PrivacyPolicy"};
    Outlet<Button> btn_GDPRUser{this, "btn_GDPRUser"};
    Outlet<Button> btn_UserProtocol{this, "btn_UserProtocol"};
    Outlet<Button> btn_cancel{this, "btn_cancel"};
};

}  // namespace Proj_Tavik::UI::MainMenu
