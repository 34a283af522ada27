#pragma once
#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"

namespace GameFramework {

/// Shrinks a button while it is pressed. With `IsRepeating`, each `OnHold` is a short pulse instead.
class ButtonScale : public Component,
                    public EnterHandler,
                    public ExitHandler,
                    public PressHandler,
                    public ReleaseHandler {
public:
    Ref<SceneObject> tweenTarget;  // its own object where empty
    bool showHover = false;
    float hoverDuration = 0.2f;
    bool showPressed = true;  // follows the button: one that can't be pressed doesn't move
    float pressedDuration = 0.1f;
    bool IsRepeating = false;
    FIELDS(tweenTarget, showHover, hoverDuration, showPressed, pressedDuration, IsRepeating)

    /// The trigger beside it for long presses calls this.
    void OnHold();

    void OnFirstFrame() override;
    void OnEnter(PointerEvent&) override { ApplyHover(true); }
    void OnExit(PointerEvent&) override { ApplyHover(false); }
    void OnPress(PointerEvent&) override;
    void OnRelease(PointerEvent&) override;
    void OnDisabled() override;

private:
    void TakeBase();
    void ApplyHover(bool isOver);
    void ApplyPress(bool isDown);
    void Scale(Vec3 to, float seconds, std::function<void()> done = {});

    Vec3 baseScale;
    // The last scale that this component set. A button may hide itself, by scale, in its own click: once another hand
    // has changed the scale, the running press no longer touches it.
    Vec3 written;
    bool isPressed = false, holdReady = true;
};

}  // namespace GameFramework
