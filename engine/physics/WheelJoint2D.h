#pragma once
#include "engine/physics/Body2D.h"

class b2WheelJoint;

namespace engine {

/// Holds a wheel below its object's body, on a spring, and drives it.
class WheelJoint2D : public Component {
public:
    struct Motor {
        float speed = 0;  // degrees a second; above 0 it rolls to the right
        float torque = 10000;
    };
    Ref<Body2D> wheel;
    Vec2 anchor;           // the wheel's middle, in its object's units; mirrored with it
    float spring = 2;      // swings a second
    float damping = 0.7f;  // 1: comes to rest without swinging
    float travel = 1;      // how far it gives, up and down
    float motorSpeed = 0, motorTorque = 10000;
    bool motorOn = false;
    FIELDS(wheel, anchor, spring, damping, travel, motorSpeed, motorTorque, motorOn)

    /// A copy; set it again after changing it.
    Motor GetMotor() const { return {motorSpeed, motorTorque}; }
    void SetMotor(Motor motor) { motorSpeed = motor.speed, motorTorque = motor.torque; }
    /// How fast the wheel really turns against the body, in degrees a second.
    float WheelSpeed() const;

    ~WheelJoint2D() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend class Solver2D;
    friend struct Solid2D;
    /// Before each step: makes the joint where both bodies are there, and hands the values on.
    void Refresh();
    /// One of the bodies has another shape, so the joint is made anew with the next step.
    void Rebuild(const Solid2D& solid);
    void Drop();
    b2WheelJoint* joint = nullptr;
};

}  // namespace engine
