#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

/// Lets its element spring up when the screen opens, one after the other by their delays.
class PopIn : public Component {
public:
    float delay = 0, seconds = 0.45f;
    FIELDS(delay, seconds)

    void OnCreated() override {
        const Vec3 scale = Owner()->LocalScale();
        Owner()->SetLocalScale(0);
        ScaleTo(Owner(), scale, seconds).SetDelay(delay).SetEase(Ease::OutBack).SetUnscaled();
    }
};
