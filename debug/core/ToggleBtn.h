#pragma once
#include "engine/canvas/Button.h"
#include "engine/canvas/Text.h"

namespace CommonGameModule::Debugger {

/// A button with two states, told apart by the colour of its label.
class ToggleBtn : public Object {
public:
    /// Tells no change for the state that it begins with. An empty format leaves the label as its template has it.
    ToggleBtn(Button* button, bool isOn, std::string textFormat, Delegate<bool> changed);

    Ref<Button> btn;
    bool IsOn() const { return isOn; }
    void SetIsOn(bool on);
    void SetText(std::string_view argument);

    static void SetColor(Color on, Color off);
    static void Clear() { allToggles.clear(); }

private:
    void OnClick() { SetIsOn(!isOn); }
    void ShowState();

    Ref<Text> label;
    bool isOn;
    std::string textFormat;
    Delegate<bool> onValueChanged;
    static inline Color onColor = Color::Clear(), offColor = Color::Clear();
    static inline std::vector<Ref<ToggleBtn>> allToggles;
};

}  // namespace CommonGameModule::Debugger
