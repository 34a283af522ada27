#pragma once
#include "engine/base/Delegate.h"
#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"

namespace GameFramework {

/// Hands the pointer events of its object to one action each. Added in code, through `Get`.
class EventListener : public Component,
                      public ClickHandler,
                      public PressHandler,
                      public ReleaseHandler,
                      public EnterHandler,
                      public ExitHandler,
                      public SelectHandler,
                      public SelectedHandler {
public:
    Delegate<PointerEvent&> onClick, onDown, onEnter, onExit, onUp, onSelect;
    Delegate<PointerEvent&> onUpdateSelect;  // each frame while selected
    Delegate<Vec2> onMove;                   // an arrow key, while selected

    /// The object's listener, made where it has none.
    static EventListener* Get(SceneObject* object) { return object->GetOrAdd<EventListener>(); }
    static EventListener* Get(const Component* part) { return Get(part->Owner()); }

    void OnClick(PointerEvent& event) override { onClick(event); }
    void OnPress(PointerEvent& event) override { onDown(event); }
    void OnRelease(PointerEvent& event) override { onUp(event); }
    void OnEnter(PointerEvent& event) override { onEnter(event); }
    void OnExit(PointerEvent& event) override { onExit(event); }
    void OnSelect(PointerEvent& event) override { onSelect(event); }
    void OnSelected(PointerEvent& event) override;
};

/// The same for drags. Clicks that belong to a drag are swallowed.
class DragEventListener : public Component,
                          public DragBeginHandler,
                          public DragHandler,
                          public DragEndHandler,
                          public DropHandler,
                          public ClickHandler {
public:
    Delegate<PointerEvent&> onDrag, onBeginDrag, onEndDrag, onDrop, onClick;
    Value arg;  // the caller's

    /// Every call sets the argument.
    static DragEventListener* Get(SceneObject* object, Value arg = {});

    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override { onDrag(event); }
    void OnDragEnd(PointerEvent& event) override;
    void OnDrop(PointerEvent& event) override;
    void OnClick(PointerEvent& event) override;
    void OnDisabled() override { isDragging = false; }  // the drag's end won't be heard

private:
    bool isDragging = false;
};

/// Fires once when a press lasts longer than the threshold, in game time.
class LongPressEventTrigger : public Component,
                              public PressHandler,
                              public ReleaseHandler,
                              public ExitHandler,
                              public ClickHandler {
public:
    float durationThreshold = 0.7f;
    float moveDisCancel = 10;  // pixels in the last frame: a release during such a movement is no press any more
    FIELDS(durationThreshold, moveDisCancel)
    Event<> onLongPress;

    void OnPress(PointerEvent& event) override;
    void OnRelease(PointerEvent& event) override;
    void OnExit(PointerEvent& event) override;
    void OnClick(PointerEvent& event) override;
    void OnUpdate() override;
    void OnDisabled() override { isPointerDown = false; }  // the release won't be heard

protected:
    virtual void ShortPress() {}

private:
    bool isPointerDown = false;
    bool longPressTriggered = false;
    double timePressStarted = 0;
};

/// Either the long press or the click of a press, never both.
class LongPressOrClickEventTrigger : public LongPressEventTrigger {
public:
    FIELDS_OF(LongPressEventTrigger)
    Event<> onClick;

protected:
    void ShortPress() override { onClick(); }
};

}  // namespace GameFramework
