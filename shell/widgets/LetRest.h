#pragma once
#include "engine/canvas/Button.h"
#include "engine/tween/Tween.h"

/// The button takes no taps for a moment: the second one of a double tap isn't meant for what came under the finger.
inline void LetRest(Touchable* button) {
    button->SetInteractable(false);
    Tween::Call([button] { button->SetInteractable(true); }, 0.5f).SetUnscaled().Under(button);
}
