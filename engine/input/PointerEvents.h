#pragma once
#include <vector>

#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace engine {

class SceneObject;
class Camera;

/// One finger or the mouse, as a handler sees it. Positions in pixels from the lower left corner.
struct PointerEvent {
    int id = 0;  // the mouse is touch 0
    Vec2 position;
    Vec2 movement;  // since the last frame
    Vec2 pressPosition;
    float scroll = 0;          // the wheel
    Ref<SceneObject> hit;      // what lies uppermost under the pointer
    Ref<SceneObject> pressed;  // who took the press
    Ref<SceneObject> dragged;  // who takes the drag; a begin-drag handler may hand it on by setting this
    Ref<Camera> camera;        // that of the canvas which was hit
    bool dragging = false;
    bool clickAllowed = true;  // false once a drag was taken over by another object
};

// An event goes to the nearest object upwards that has an enabled component with the handler of its kind; all such
// components of that object get it. Enter and exit go to every object from the hit upwards, as a pointer over a child
// is over its parents, too. When a finger is lifted: release, click, drop, drag end, exit.
// clang-format off
struct PressHandler { virtual void OnPress(PointerEvent&) = 0; virtual ~PressHandler() = default; };
struct ReleaseHandler { virtual void OnRelease(PointerEvent&) = 0; virtual ~ReleaseHandler() = default; };
struct ClickHandler { virtual void OnClick(PointerEvent&) = 0; virtual ~ClickHandler() = default; };
struct EnterHandler { virtual void OnEnter(PointerEvent&) = 0; virtual ~EnterHandler() = default; };
struct ExitHandler { virtual void OnExit(PointerEvent&) = 0; virtual ~ExitHandler() = default; };
struct DragBeginHandler { virtual void OnDragBegin(PointerEvent&) = 0; virtual ~DragBeginHandler() = default; };
struct DragHandler { virtual void OnDrag(PointerEvent&) = 0; virtual ~DragHandler() = default; };
struct DragEndHandler { virtual void OnDragEnd(PointerEvent&) = 0; virtual ~DragEndHandler() = default; };
struct DropHandler { virtual void OnDrop(PointerEvent&) = 0; virtual ~DropHandler() = default; };
struct ScrollHandler { virtual void OnScroll(PointerEvent&) = 0; virtual ~ScrollHandler() = default; };
/// A press selects the button, toggle or the like that it hits, until the next press.
struct SelectHandler { virtual void OnSelect(PointerEvent&) = 0; virtual ~SelectHandler() = default; };
struct DeselectHandler { virtual void OnDeselect(PointerEvent&) = 0; virtual ~DeselectHandler() = default; };
/// Each frame while selected.
struct SelectedHandler { virtual void OnSelected(PointerEvent&) = 0; virtual ~SelectedHandler() = default; };

// For components beside a box in the world: that which lies nearest under the pointer. Sent also while a canvas covers
// it; who minds asks `Pointers::OverCanvas`.
struct ColliderPressHandler { virtual void OnColliderPress() = 0; virtual ~ColliderPressHandler() = default; };
/// Pressed and released on the same collider.
struct ColliderTapHandler { virtual void OnColliderTap() = 0; virtual ~ColliderTapHandler() = default; };
// clang-format on

class Pointers {
public:
    /// Everything under a point, uppermost first.
    static std::vector<SceneObject*> HitsAt(Vec2 screen);
    /// Whether a pointer is over something on a canvas that takes hits.
    static bool OverCanvas(int id = 0);
    static SceneObject* Selected();
    static void Select(SceneObject* object);
    /// Sends the event to the next object with a handler of kind H, from `from` upwards; answers that object, or null.
    template <class H>
    static SceneObject* SendUp(SceneObject* from, void (H::*handler)(PointerEvent&), PointerEvent& event);
    /// The next object that would take it.
    template <class H>
    static SceneObject* Taker(SceneObject* from);
    /// Sends it to this one only; answers whether it has a handler.
    template <class H>
    static bool SendTo(SceneObject* object, void (H::*handler)(PointerEvent&), PointerEvent& event);
    /// Switches pointer events off and on. Switching off lets go of what is pressed, without a click. The touches and
    /// keys of `Input` can still be read.
    static void SetOn(bool on);
    static bool On();
    /// Pixels that a press may move before it becomes a drag.
    static void SetDragThreshold(float pixels);
    /// The frame loop sends the events of this frame's touches.
    static void Step();
    /// Lets go of everything, for tests.
    static void Clear();
};

}  // namespace engine

#include "engine/scene/SceneObject.h"

namespace engine {

template <class H>
bool Pointers::SendTo(SceneObject* object, void (H::*handler)(PointerEvent&), PointerEvent& event) {
    bool taken = false;
    if (!object) return false;
    for (Component* component : std::vector(object->Components())) {
        H* taker = component->Enabled() && !component->Gone() ? dynamic_cast<H*>(component) : nullptr;
        if (!taker) continue;
        taken = true;
        Guarded("pointer", [&] { (taker->*handler)(event); });
    }
    return taken;
}

template <class H>
SceneObject* Pointers::Taker(SceneObject* from) {
    for (SceneObject* at = from; at; at = at->Parent())
        for (Component* component : at->Components())
            if (component->Enabled() && dynamic_cast<H*>(component)) return at;
    return nullptr;
}

template <class H>
SceneObject* Pointers::SendUp(SceneObject* from, void (H::*handler)(PointerEvent&), PointerEvent& event) {
    SceneObject* taker = Taker<H>(from);
    SendTo(taker, handler, event);
    return taker;
}

}  // namespace engine
