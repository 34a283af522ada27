#pragma once
#include "engine/input/Input.h"
#include "engine/scene/SceneObject.h"

namespace GameFramework {

/// Turns its object, also while the game stands still: the sign for waiting, rays behind what was won.
class Spinner : public Component {
public:
    float speed = -360;  // degrees a second; below 0 is clockwise
    float rest = 0;      // seconds after the last touch until it stands still; 0: never
    FIELDS(speed, rest)
    void OnUpdate() override {
        const float pace = rest > 0 ? Input::Pace(rest) : 1;
        if (pace > 0)
            Owner()->SetLocalEuler(Owner()->LocalEuler() + Vec3(0, 0, speed * pace * Clock::I().unscaledDelta));
    }
};

}  // namespace GameFramework
