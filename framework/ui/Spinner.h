#pragma once
#include "engine/scene/SceneObject.h"

namespace GameFramework {

/// Turns its object for ever, also while the game stands still: the sign for waiting.
class Spinner : public Component {
public:
    float speed = -360;  // degrees a second; below 0 is clockwise
    FIELDS(speed)
    void OnUpdate() override {
        Owner()->SetLocalEuler(Owner()->LocalEuler() + Vec3(0, 0, speed * Clock::I().unscaledDelta));
    }
};

}  // namespace GameFramework
