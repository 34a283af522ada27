/*
 * Passes the calls of a component on to its solver body, which exists from OnEnabled to
 * OnDisabled; without it, questions give zero or asleep and orders do nothing. Enabling and
 * disabling also hand the shapes over between bodies. MoveTo only notes a target, which
 * Solver2D::Step turns into a speed.
 */
#include "engine/physics/Body2D.h"

#include "engine/physics/Solver2D.h"

namespace engine {

Body2D::Body2D() = default;
Body2D::~Body2D() = default;

Body2D* Body2D::Of(const SceneObject* object) {
    for (; object; object = object->Parent())
        for (Component* component : object->Components())
            if (auto* body = dynamic_cast<Body2D*>(component); body && body->solid) return body;
    return nullptr;
}

void Body2D::OnEnabled() {
    solid = std::make_unique<Solid2D>(*Owner(), this);
    // The solid must exist by now, since Of passes over bodies without one. Shapes under a nested
    // enabled body stay with that one.
    for (Shape2D* shape : Owner()->GetAllBelow<Shape2D>())
        if (Of(shape->Owner()) == this) shape->Changed();
}

void Body2D::OnDisabled() {
    // Copied, as the list goes with the solid. After the reset, Of finds the next body above or
    // none, and Changed queues the enabled shapes anew.
    const std::vector<Shape2D*> shapes = solid->shapes;
    solid.reset();
    for (Shape2D* shape : shapes) shape->Changed();
}

bool Body2D::Sound(Vec2 value, const char* what) {
    if (!solid) return false;
    if (std::isfinite(value.x) && std::isfinite(value.y)) return true;
    // Logs once in the life of the component, so a bad value in every frame doesn't fill the log.
    if (!std::exchange(complained, true))
        Log::Warning(std::string(what) + " that isn't a number, left out: " + Owner()->Path());
    return false;
}

Vec2 Body2D::Velocity() const { return solid ? FromSolver(solid->solver->GetLinearVelocity()) : Vec2(); }
void Body2D::SetVelocity(Vec2 velocity) {
    if (Sound(velocity, "A speed")) solid->solver->SetLinearVelocity(ToSolver(velocity));
}
float Body2D::Spin() const { return solid ? ToDegrees(solid->solver->GetAngularVelocity()) : 0; }
void Body2D::SetSpin(float degrees) {
    if (Sound({degrees, 0}, "A turning speed")) solid->solver->SetAngularVelocity(ToRadians(degrees));
}

void Body2D::AddForce(Vec2 force) {
    if (Sound(force, "A force")) solid->solver->ApplyForceToCenter(ToSolver(force), true);
}
void Body2D::AddTorque(float torque) {
    if (Sound({torque, 0}, "A torque")) solid->solver->ApplyTorque(torque, true);
}

void Body2D::MoveTo(Vec2 position) {
    if (!Sound(position, "A place")) return;
    solid->target = ToSolver(position);
    solid->sent = true;
}

bool Body2D::Asleep() const { return !solid || !solid->solver->IsAwake(); }

}  // namespace engine
