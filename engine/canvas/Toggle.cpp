#include "engine/canvas/Controls.h"

namespace engine {

void Toggle::SetOn(bool to) { Set(to, true); }
void Toggle::SetOnSilently(bool to) { Set(to, false); }

void Toggle::Set(bool to, bool tell) {
    if (on == to) return;
    ToggleGroup* others = group && Enabled() ? group.Get() : nullptr;
    const auto otherOn = [this](const Ref<Toggle>& other) { return other && other != this && other->on; };
    if (others && !to && !others->allowsNone && std::none_of(others->toggles.begin(), others->toggles.end(), otherOn))
        return;
    on = to;
    ShowMark();
    if (others && on)
        for (const Ref<Toggle>& other : std::vector(others->toggles))
            if (other && other != this && other->on) other->Set(false, tell);
    if (tell) changed(on);
}

void Toggle::ShowMark() {
    if (!mark) return;
    // With all that lies on it, unless the toggle itself does.
    if (Owner()->IsUnder(mark->Owner()))
        mark->SetEnabled(on);
    else
        mark->Owner()->SetActive(on);
}

void Toggle::OnClick(PointerEvent&) {
    if (CanInteract()) SetOn(!on);
}

void Toggle::OnEnabled() {
    Touchable::OnEnabled();
    ShowMark();
    if (!group) return;
    const Toggle* before = group->On();
    group->toggles.push_back(this);
    if (on && before) Set(false, true);  // the others were there first
}

void Toggle::OnDisabled() {
    Touchable::OnDisabled();
    if (group) std::erase(group->toggles, Ref<Toggle>(this));
}

void Toggle::OnFieldsSet() {
    Touchable::OnFieldsSet();
    ShowMark();
}

Toggle* ToggleGroup::On() const {
    for (const Ref<Toggle>& toggle : toggles)
        if (toggle && toggle->on) return toggle.Get();
    return nullptr;
}

}  // namespace engine
