#pragma once
#include <vector>

#include "engine/base/Delegate.h"
#include "engine/input/Input.h"
#include "engine/scene/Component.h"

struct MulTouchData {
    int id = 0;  // the place among the frame's touches, not a finger's own number
    float x = 0, y = 0;
};

/// Touches, mouse and keys for the games' boards; it doesn't ask whether a touch lies on the user interface. Listeners
/// run in the order of adding, inside the frame step, and stay until they are removed.
class InputManager : public Component {
public:
    using OnTouchHandle = Delegate<float, float>;  // pixels
    using OnMulTouchHandle = Delegate<int, const std::vector<MulTouchData>&>;
    using OnMulTouchEndHandle = Delegate<>;
    using OnScaleHandle = Delegate<float>;
    using OnKeyHandle = Delegate<KeyEvent>;
    using OnKeyHoldHandle = Delegate<const std::vector<KeyEvent>&>;
    using OnTouchDebugHandle = Delegate<std::string>;

    /// A release closer to its press than this counts as a click.
    static inline int MoveStep = 50;

    static InputManager& Instance();
    /// Drops all listeners.
    static void Shutdown();

    // One pair for each event: AddTouchBeginListener(OnTouchHandle), RemoveTouchBeginListener(OnTouchHandle), ...
#define INPUT_EVENT(Name, Handle)                                                                        \
public:                                                                                                  \
    static void Add##Name##Listener(Handle listener) { Instance().on##Name.Add(std::move(listener)); }   \
    static void Remove##Name##Listener(const Handle& listener) { Instance().on##Name.Remove(listener); } \
                                                                                                         \
private:                                                                                                 \
    EventOf<Handle>::Type on##Name;

private:
    template <class>
    struct EventOf;
    template <class... A>
    struct EventOf<Delegate<A...>> {
        using Type = Event<A...>;
    };
    INPUT_EVENT(TouchBegin, OnTouchHandle)
    INPUT_EVENT(TouchMove, OnTouchHandle)
    INPUT_EVENT(TouchHold, OnTouchHandle)
    INPUT_EVENT(TouchEnd, OnTouchHandle)
    INPUT_EVENT(Click, OnTouchHandle)
    INPUT_EVENT(MulTouchBegin, OnMulTouchHandle)  // nothing sends it
    INPUT_EVENT(MulTouchMove, OnMulTouchHandle)
    INPUT_EVENT(MulTouchHold, OnMulTouchHandle)
    INPUT_EVENT(MulTouchEnd, OnMulTouchEndHandle)  // the first frame without touches, also after a single one
    INPUT_EVENT(Scale, OnScaleHandle)              // pinch and mouse wheel; above 0 is larger
    INPUT_EVENT(KeyDown, OnKeyHandle)
    INPUT_EVENT(KeyUp, OnKeyHandle)
    INPUT_EVENT(KeyHold, OnKeyHoldHandle)        // after each key event, all that are held
    INPUT_EVENT(TouchDebug, OnTouchDebugHandle)  // nothing sends it
#undef INPUT_EVENT

public:
    float MouseX() const { return position.x; }
    float MouseY() const { return position.y; }
    int MulTouchLen() const { return touchCount; }

    /// One frame's input.
    void Step(const std::vector<Touch>& touches, float wheel, const std::vector<KeyEvent>& keys);

private:
    void OnUpdate() override { Step(Input::Touches(), Input::Wheel(), Input::Keys()); }
    void StepOne(const Touch& touch);
    void StepSeveral(const std::vector<Touch>& touches);
    void StepKey(const KeyEvent& event);

    Vec2 position, pressed;
    int touchCount = 0;
    bool touched = false;                   // since the last frame without touches
    std::vector<MulTouchData> lastTouches;  // of the pinch that goes on
    std::vector<KeyEvent> held;
};
