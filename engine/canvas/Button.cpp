#include "engine/canvas/Button.h"

#include "engine/canvas/Groups.h"
#include "engine/scene/SceneObject.h"

namespace engine {

void Touchable::SetInteractable(bool on) {
    if (interactable == on) return;
    interactable = on;
    ShowState();
}

bool Touchable::CanInteract() const { return interactable && Enabled() && AlphaGroup::TouchableAt(Owner()); }

void Touchable::OnPress(PointerEvent&) {
    down = true;
    ShowState();
}

void Touchable::OnRelease(PointerEvent&) {
    down = false;
    ShowState();
}

void Touchable::OnEnter(PointerEvent&) {
    inside = true;
    ShowState();
}

void Touchable::OnExit(PointerEvent&) {
    inside = false;
    ShowState();
}

void Touchable::OnEnabled() { ShowState(); }
void Touchable::OnDisabled() { down = inside = false; }
void Touchable::OnFieldsSet() { ShowState(); }

void Touchable::ShowState() {
    Graphic* graphic = shown ? shown.Get() : Owner()->Get<Graphic>();
    if (!graphic) return;
    graphic->SetTint(!interactable ? disabled : down && inside && CanInteract() ? pressed : normal);
    auto* image = disabledSprite ? dynamic_cast<Image*>(graphic) : nullptr;
    if (!image) return;
    if (!interactable && image->sprite != disabledSprite) {
        enabledSprite = image->sprite;
        image->SetSprite(disabledSprite.Get());
    } else if (interactable && image->sprite == disabledSprite && enabledSprite) {
        image->SetSprite(enabledSprite.Get());
    }
}

void Button::Click() {
    if (CanInteract()) clicked();
}

void Button::OnClick(PointerEvent&) { Click(); }

}  // namespace engine
