#include "engine/canvas/Controls.h"
#include "engine/draw/Camera.h"

namespace engine {

void Slider::SetValue(float to) {
    const float before = value;
    SetValueSilently(to);
    if (value != before) changed(value);
}

void Slider::SetValueSilently(float to) {
    if (std::isnan(to)) return;
    to = std::clamp(to, std::min(least, most), std::max(least, most));
    value = whole ? std::round(to) : to;
    Show();
}

float Slider::Part() const { return most == least ? 0 : Clamp01((value - least) / (most - least)); }

void Slider::Show() {
    // Only along the slider; across it they stay as they are.
    const auto span = [this](SceneObject& object, float from, float to) {
        Vec2 min = object.AnchorMin(), max = object.AnchorMax();
        (vertical ? min.y : min.x) = from, (vertical ? max.y : max.x) = to;
        if (!(min == object.AnchorMin()) || !(max == object.AnchorMax())) object.SetAnchors(min, max);
    };
    if (filled) span(*filled, 0, Part());
    if (handle) span(*handle, Part(), Part());
}

void Slider::Follow(const PointerEvent& event) {
    if (!CanInteract()) return;
    // The handle's middle moves between the ends of what it lies on.
    const SceneObject& rail = handle && handle->Parent() ? *handle->Parent() : *Owner();
    const Rect area = rail.Area();
    const Vec2 at = ScreenToLocal(rail, event.position, event.camera.Get());
    const float length = vertical ? area.height : area.width;
    if (length <= 0) return;
    const float part = Clamp01((vertical ? at.y - area.y : at.x - area.x) / length);
    SetValue(least + (most - least) * part);
}

void Slider::OnPress(PointerEvent& event) {
    Touchable::OnPress(event);
    Follow(event);
}

void Slider::OnDragBegin(PointerEvent&) {}
void Slider::OnDrag(PointerEvent& event) { Follow(event); }

void Slider::OnFieldsSet() {
    Touchable::OnFieldsSet();
    SetValueSilently(value);
}

}  // namespace engine
