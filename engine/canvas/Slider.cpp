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
    const float part = Part();
    const auto along = [this](float at, float across) { return vertical ? Vec2(across, at) : Vec2(at, across); };
    if (filled) filled->SetAnchors({0, 0}, along(part, 1));
    if (handle) {
        handle->SetAnchors(along(part, 0), along(part, 1));
    }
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
