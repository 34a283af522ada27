#pragma once
#include "engine/input/PointerEvents.h"
#include "engine/scene/Component.h"

namespace GameFramework {

/// Shrinks a button while it is pressed. With `IsRepeating`, each `OnHold` is a short pulse instead.
class ButtonScale : public Component, public EnterHandler, public ExitHandler, public PressHandler, public ReleaseHandler {
public:
    Ref<SceneObject> tweenTarget;  // its own object where empty
    bool showHover = false;
    float hoverDuration = 0.2f;
    bool showPressed = true;  // follows the button: one that can't be pressed doesn't move
    float pressedDuration = 0.1f;
    bool IsRepeating = false;
    FIELDS(tweenTarget, showHover, hoverDuration, showPressed, pressedDuration, IsRepeating)

    void OnHold();

    void OnFirstFrame() override { SetUp(); }
    void OnEnter(PointerEvent&) override { ApplyHover(true); }
    void OnExit(PointerEvent&) override { ApplyHover(false); }
    void OnPress(PointerEvent&) override;
    void OnRelease(PointerEvent&) override;

private:
    void SetUp();
    void ApplyHover(bool isOver);
    void ApplyPress(bool isDown);
    void ScaleTo(Vec3 scale, float seconds, std::function<void()> done = {});

    Vec3 baseScale;
    Vec3 written;  // the last scale that a tween of this component set; when another hand changed it, they stop
    bool isStarted = false, isPressed = false, holdReady = true;
    int running = 0;
};

}  // namespace GameFramework
