#pragma once
#include "framework/data/audio/AudioData.h"
#include "framework/ui/UI.h"
#include "shell/widgets/StateComponent.h"

namespace CommonGameModule {

/// A setting that is on or off, on a screen: "btn_<id>" with its states "on" and "off", and the slider "Slider_<id>",
/// whose coloured part "mask_<id>Rect" follows its knob. The template's kind `SettingSwitch` has all of it.
class SettingSwitch {
public:
    SettingSwitch(OutletOwner* screen, const std::string& id);

    Button* GetButton() const { return state.Object() ? state.Object()->Get<Button>() : nullptr; }
    /// At once, when the screen opens.
    void ShowVolume(VoiceType voice);
    void ShowVibration();
    /// All voices take the new value of the first. A volume between off and on is left alone.
    void ToggleVolume(std::initializer_list<VoiceType> voices);
    void ToggleVibration();

private:
    void Show(bool on);
    void Turn(bool on);
    void Place(float value);

    Outlet<StateComponent> state;
    Outlet<Slider> slider;
    Outlet<SceneObject> mask;
    Vec2 fullMask;
    Tween turning;
};

}  // namespace CommonGameModule
