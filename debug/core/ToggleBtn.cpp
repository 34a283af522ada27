#include "debug/core/ToggleBtn.h"

namespace CommonGameModule::Debugger {

ToggleBtn::ToggleBtn(Button* button, bool isOn, std::string textFormat, Delegate<bool> changed)
    : btn(button), isOn(isOn), textFormat(std::move(textFormat)), onValueChanged(std::move(changed)) {
    std::erase_if(allToggles, [](const Ref<ToggleBtn>& toggle) { return !toggle; });
    allToggles.push_back(this);
    if (const SceneObject* text = button->Owner()->Find("Text")) label = text->Get<Text>();
    ShowState();
    SetText("");
    button->AddClick(Bind<&ToggleBtn::OnClick>(this));
}

void ToggleBtn::SetIsOn(bool on) {
    const bool changes = std::exchange(isOn, on) != on;
    ShowState();
    if (changes) onValueChanged(on);
}

void ToggleBtn::SetText(std::string_view argument) {
    if (label && !textFormat.empty()) label->SetText(Format(textFormat, argument));
}

void ToggleBtn::ShowState() {
    if (label) label->SetColor(isOn ? onColor : offColor);
}

void ToggleBtn::SetColor(Color on, Color off) {
    onColor = on;
    offColor = off;
    for (const Ref<ToggleBtn>& toggle : allToggles)
        if (toggle) toggle->ShowState();
}

}  // namespace CommonGameModule::Debugger
