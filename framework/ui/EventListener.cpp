#include "framework/ui/EventListener.h"

#include "engine/input/Input.h"

namespace GameFramework {

void EventListener::OnSelected(PointerEvent& event) {
    onUpdateSelect(event);
    if (!onMove) return;
    for (const auto& [key, direction] :
         {std::pair(Key::Left, Vec2(-1, 0)), {Key::Right, {1, 0}}, {Key::Up, {0, 1}}, {Key::Down, {0, -1}}})
        if (Input::Pressed(key)) onMove(direction);
}

// --- drags ---

DragEventListener* DragEventListener::Get(SceneObject* object, Value arg) {
    auto* listener = object->GetOrAdd<DragEventListener>();
    listener->arg = std::move(arg);
    return listener;
}

void DragEventListener::OnDragBegin(PointerEvent& event) {
    onBeginDrag(event);
    isDragging = true;
}

void DragEventListener::OnDragEnd(PointerEvent& event) {
    onEndDrag(event);
    isDragging = false;
}

void DragEventListener::OnDrop(PointerEvent& event) {
    onDrop(event);
    isDragging = false;
}

void DragEventListener::OnClick(PointerEvent& event) {
    if (!isDragging) onClick(event);
}

// --- long presses ---

void LongPressEventTrigger::OnPress(PointerEvent&) {
    timePressStarted = Clock::I().time;
    isPointerDown = true;
    longPressTriggered = false;
}

void LongPressEventTrigger::OnRelease(PointerEvent& event) {
    if (event.movement.Length() > moveDisCancel) isPointerDown = false;
}

void LongPressEventTrigger::OnExit(PointerEvent&) { isPointerDown = false; }

void LongPressEventTrigger::OnClick(PointerEvent&) {
    if (longPressTriggered) return;
    ShortPress();
    isPointerDown = false;
}

void LongPressEventTrigger::OnUpdate() {
    if (!isPointerDown || longPressTriggered || Clock::I().time - timePressStarted <= durationThreshold) return;
    longPressTriggered = true;
    onLongPress();
}

}  // namespace GameFramework
