#pragma once
#include "engine/input/PointerEvents.h"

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

/// Gives the drag that just begins to the nearest object at or above the target that takes drags; the rest of it goes
/// there at once. Without a target nothing changes.
void HandDragTo(SceneObject* target, PointerEvent& event);
