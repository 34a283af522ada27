#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// Swings about its target `hertz` times a second; with a damping of 1 it comes to rest without passing it.
struct Spring {
    float value = 0, speed = 0;
    void Step(float target, float hertz, float damping, float seconds) {
        const float pull = 2 * Pi * hertz;
        speed += (pull * pull * (target - value) - 2 * damping * pull * speed) * seconds;
        value += speed * seconds;
        if (std::abs(value - target) < 1e-5f && std::abs(speed) < 1e-5f)
            value = target, speed = 0;  // or it trembles for minutes, unseen
    }
    bool Rests() const { return std::abs(value) < 1e-3f && std::abs(speed) < 1e-2f; }
};

/// Lets the body of a toy car act: whoever drives the object needs to care for its way alone. The body below it lifts
/// its nose when it starts and dips when it brakes, leans out of bends, stretches, and swings out after all of it.
class BodySprings : public Component {
public:
    Ref<SceneObject>
        body;  // where none is given, the first active one below it that is called "Body", else the first child
    Ref<SceneObject> tail;  // above it, what swings out with the wheels; without one the body swings alone
    float length = 1.6f;    // of the car, in units of its width
    float weight = 1;       // heavier is slower and calmer: 1.2 for a long car, 1.5 for a bus
    float tailSwing = 0;    // 1 once it is out of its lane and has room for it
    float grip = 1;         // less while it flies
    FIELDS(body, tail, length, weight, tailSwing, grip)

    /// Pushes the springs: degrees a second for nose, lean and swing, parts of the size a second for length and height.
    struct Push {
        float nose = 0, lean = 0, stretch = 0, height = 0, swing = 0;
    };
    void Kick(Push push);
    // What a car does, by its numbers.
    void Touched() { Kick({.height = -2.6f}); }
    void Started() { Kick({.nose = -60}); }
    /// It stands for a moment as it hit, so that the hit is seen.
    void Bumped() { Kick({.stretch = -4.2f}), standsFor = 0.045f; }
    /// Run into by another: 1 from its left, -1 from its right.
    void Pushed(float side) { Kick({.lean = 210 * side}); }
    /// It can't go where it should.
    void Refused() { Kick({.stretch = -2, .swing = 190}); }
    void Honked() { Kick({.stretch = 1.1f, .height = -1.6f}); }
    void Boarded() { Kick({.height = -3.4f}); }

    void OnFieldsSet() override { Forget(); }
    void OnEnabled() override { Forget(); }
    void OnDisabled() override;
    void OnLateUpdate() override;

private:
    void Forget();
    void PutBack();
    Vec2 Feel(float delta);
    void Show();
    SceneObject* FindBody() const;
    Spring nose, lean, stretch, height, swing;
    Ref<SceneObject> held;                             // the body whose rest is known
    Vec3 restPosition, restScale, lastPosition, felt;  // felt: the speed that the body has taken up
    Quat restRotation;
    bool known = false;  // whether there is a last position
    bool rests = true;
    float standsFor = 0;  // seconds
};

}  // namespace engine
