#pragma once
#include "engine/input/PointerEvents.h"

namespace DrombPuzzle {

/// Pixels as units of the canvas on which the object lies.
float CanvasUnits(const SceneObject* object, float pixels);

/// Hands an event to the nearest object at or above the target that takes its kind; that one is the target from then
/// on.
template <class H>
void PassToParent(Ref<SceneObject>& target, void (H::*handler)(PointerEvent&), PointerEvent& event) {
    SceneObject* taker = Pointers::Taker<H>(target.Get());
    if (!taker) return;
    target = taker;
    Pointers::SendTo(taker, handler, event);
}

}  // namespace DrombPuzzle
