#pragma once
#include "engine/input/PointerEvents.h"
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

/// Answers taps on what can't be used yet: it shakes its head.
class Nudge : public Component, public PressHandler {
public:
    void OnPress(PointerEvent&) override { Shake(Owner()); }

    static void Shake(SceneObject* object) {
        Tween::StopAll(object, true);
        PunchRotation(object, {0, 0, 4}, 0.35f, 4);
    }
};
