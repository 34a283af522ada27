/*
 * Ties a body to its wheel with a solver joint that exists only while it can. Enabling puts the
 * component in the solver's list; Refresh makes the joint once both bodies have a solid and hands
 * the fields on at later calls. Drop destroys it when the component is disabled or Rebuild names
 * one of its bodies, and the next Refresh can make it again.
 */
#include "engine/physics/WheelJoint2D.h"

#include "engine/physics/Solver2D.h"

namespace engine {

WheelJoint2D::~WheelJoint2D() = default;

void WheelJoint2D::OnEnabled() { Solver2D::I().joints.push_back(this); }

void WheelJoint2D::OnDisabled() {
    std::erase(Solver2D::I().joints, this);
    Drop();
}

void WheelJoint2D::Drop() {
    // The world is reached through the joint before the exchange clears the member, an order that
    // C++17 guarantees.
    if (joint) joint->GetBodyA()->GetWorld()->DestroyJoint(std::exchange(joint, nullptr));
}

void WheelJoint2D::Rebuild(const Solid2D& solid) {
    if (joint && (joint->GetBodyA() == solid.solver || joint->GetBodyB() == solid.solver)) Drop();
}

void WheelJoint2D::Refresh() {
    const Body2D* body = Body2D::Of(Owner());
    if (!body || !wheel || !wheel->solid || wheel == body) return;
    b2Body &frame = *body->solid->solver, &round = *wheel->solid->solver;
    if (!joint) {
        const SceneObject& object = *body->Owner();
        const Vec2 offset = Vec2(Owner()->ToWorld(Vec3(anchor))) - Vec2(object.Position());
        const Vec2 up = Owner()->Up();
        const Vec3 right = object.Right();
        b2Rot back;
        back.Set(-std::atan2(right.y, right.x));
        b2WheelJointDef def;
        def.bodyA = &frame, def.bodyB = &round;
        // The joint wants the frame body's own axes. With that body turned by 90 degrees, a world
        // offset of (0, -1) becomes (-1, 0).
        def.localAnchorA = b2Mul(back, ToSolver(offset));
        def.localAnchorB = {0, 0};
        def.localAxisA = b2Mul(back, ToSolver(up.Normalized()));
        def.userData.pointer = reinterpret_cast<uintptr_t>(this);
        def.enableLimit = true;
        // An axis of length 1 passes; a collapsed one leaves no joint, and the next call tries
        // again.
        if (!def.localAnchorA.IsValid() || def.localAxisA.LengthSquared() < 0.5f) return;
        joint = static_cast<b2WheelJoint*>(frame.GetWorld()->CreateJoint(&def));
    }
    float stiffness = 0, damp = 0;
    b2LinearStiffness(stiffness, damp, std::max(spring, 0.01f), std::max(damping, 0.f), &frame, &round);
    joint->SetStiffness(stiffness);
    joint->SetDamping(damp);
    // A travel of 1 limits the wheel to -1 to 1; a negative one counts as 0, so the lower limit
    // can't pass the upper.
    joint->SetLimits(-std::max(travel, 0.f), std::max(travel, 0.f));
    // Setting a motor wakes the body, so only what has changed is set.
    if (joint->IsMotorEnabled() != motorOn) joint->EnableMotor(motorOn);
    // The solver counts turns anticlockwise, so 90 degrees a second becomes about -1.57 radians
    // and rolls to the right. WheelSpeed flips the sign back.
    const float speed = -ToRadians(motorSpeed), torque = std::max(motorTorque, 0.f);
    if (std::isfinite(speed) && joint->GetMotorSpeed() != speed) joint->SetMotorSpeed(speed);
    if (std::isfinite(torque) && joint->GetMaxMotorTorque() != torque) joint->SetMaxMotorTorque(torque);
}

float WheelJoint2D::WheelSpeed() const { return joint ? -ToDegrees(joint->GetJointAngularSpeed()) : 0; }

}  // namespace engine
