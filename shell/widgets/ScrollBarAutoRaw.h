#pragma once
#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"

class ScrollBarAutoRaw;

/// A list that a scroll bar can drive.
class IScrollBarCtrl {
public:
    virtual ~IScrollBarCtrl() = default;
    Ref<ScrollBarAutoRaw> scrollBar;  // to be told where the list stands
    /// 0 to 1 along the bar.
    virtual void SetContentValue(float value) = 0;
};

/// A bar that is dragged along its parent and follows the list while nobody drags it.
class ScrollBarAutoRaw : public Component, public DragBeginHandler, public DragHandler, public ExitHandler {
public:
    enum class Direction : int { BottomToTop = 2, TopToBottom = 3 };
    Direction direction = Direction::TopToBottom;
    float barLength = 100;
    Ref<SceneObject> objScrollRect;
    FIELDS(direction, barLength, objScrollRect)

    void SetValue(float value);
    /// Lays the bar out at the beginning of its track, as wide as that.
    void SetRectInspectorByDirection();

    void OnEnabled() override;
    void OnDragBegin(PointerEvent& event) override;
    void OnDrag(PointerEvent& event) override;
    void OnExit(PointerEvent&) override { canAutoSet = true; }

private:
    float Sign() const { return direction == Direction::TopToBottom ? -1.f : 1.f; }
    Ref<IScrollBarCtrl> scrollBarCtrl;
    Vec2 lastPointer;
    float trackLength = 0;
    bool canAutoSet = true;
};
