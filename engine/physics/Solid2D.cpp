/*
 * Ties one scene object to one solver body and keeps their places alike in both directions. Follow
 * carries a place set by code into the solver, Place writes the simulated one back, and `version`
 * tells the two apart. It also holds the shapes that make up the body, rebuilds their fixtures
 * when scale or tilt changes, and takes over the values of its Body2D. Without a Body2D it stays a
 * static body.
 */
#include "engine/physics/Solver2D.h"

#include "engine/physics/WheelJoint2D.h"

namespace engine {

namespace {

// In the order of Body2D::Kind, whose value is the index in TakeValues.
constexpr b2BodyType solverKinds[] = {b2_dynamicBody, b2_kinematicBody, b2_staticBody};

/// The turn in the plane: where the object's own x axis points.
float TurnOf(Quat turn) {
    const Vec3 right = turn * Vec3::Right();
    return std::hypot(right.x, right.y) < 1e-4f ? 0 : std::atan2(right.y, right.x);
}
Quat InPlane(float radians) { return {0, 0, std::sin(radians / 2), std::cos(radians / 2)}; }
bool Same(Vec3 a, Vec3 b) { return a.x == b.x && a.y == b.y && a.z == b.z; }
bool Same(Quat a, Quat b) { return a.x == b.x && a.y == b.y && a.z == b.z && a.w == b.w; }
bool Near(Quat a, Quat b) { return std::abs(a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w) > 1 - 1e-6f; }

}  // namespace

Solid2D::Solid2D(SceneObject& object, Body2D* body) : object(object), body(body) {
    b2BodyDef def;
    def.userData.pointer = reinterpret_cast<uintptr_t>(this);
    solver = Solver2D::I().World().CreateBody(&def);
    ReadPlace();
    TakeValues();
    Solver2D::I().Join(*this);
}

Solid2D::~Solid2D() {
    for (Shape2D* shape : shapes) shape->solid = nullptr;
    // The body goes before Leave, which destroys the whole world with the last solid.
    solver->GetWorld()->DestroyBody(solver);
    Solver2D::I().Leave(*this);
}

// --- place ---

void Solid2D::ReadPlace() {
    placed = object.Position(), turned = object.Rotation(), scale = object.WorldScale();
    const float angle = TurnOf(turned);
    // What is left of the turn without its part in the plane, such as a tilt about x; Place
    // multiplies it back on.
    flat = InPlane(-angle) * turned;
    if (std::isfinite(placed.x) && std::isfinite(placed.y) && std::isfinite(angle))
        solver->SetTransform(ToSolver(placed), angle);
    before = solver->GetPosition(), angleBefore = solver->GetAngle();
    version = object.Version();
}

void Solid2D::Follow() {
    if (object.Version() == version) return;
    const Vec3 position = object.Position(), size = object.WorldScale();
    const Quat turn = object.Rotation();
    const bool moved = !(Vec2(position) == Vec2(placed)), spun = !Near(turn, turned);
    bool tilted = false;
    if (moved || spun) {
        const float angle = spun ? TurnOf(turn) : solver->GetAngle();
        if (spun) {
            const Quat rest = InPlane(-angle) * turn;
            // Outlines are projected onto the plane, so another tilt needs new fixtures, while a
            // mere turn within it doesn't.
            tilted = !Near(rest, flat);
            flat = rest;
        }
        if (std::isfinite(position.x) && std::isfinite(position.y) && std::isfinite(angle))
            solver->SetTransform(moved ? ToSolver(position) : solver->GetPosition(), angle);
        // Both places are made equal, so that a leap isn't shown as a slide from the old place.
        before = solver->GetPosition(), angleBefore = solver->GetAngle();
        solver->SetAwake(true);
        // What rests on a body that was moved away would otherwise sleep on in the air.
        for (const b2ContactEdge* edge = solver->GetContactList(); edge; edge = edge->next) edge->other->SetAwake(true);
    }
    placed = position, turned = turn;
    version = object.Version();
    if (!tilted && size == scale) return;
    scale = size;
    Rebuild();
}

void Solid2D::Place(float part) {
    const b2Vec2 now = solver->GetPosition();
    const Vec2 at = part >= 1 ? FromSolver(now) : Lerp(FromSolver(before), FromSolver(now), part);
    const float angle = part >= 1 ? solver->GetAngle() : Lerp(angleBefore, solver->GetAngle(), part);
    const Vec3 position{at, placed.z};
    const Quat turn = InPlane(angle) * flat;
    if (object.Version() == version && Same(position, placed) && Same(turn, turned)) return;
    object.SetPosition(position);
    object.SetRotation(turn);
    placed = position, turned = turn;
    // Read after the writing, or Follow would take this for a move by code.
    version = object.Version();
}

// --- shapes ---

void Solid2D::Add(Shape2D& shape) {
    // Rebuild adds shapes that are listed already; only a newcomer is appended.
    if (std::exchange(shape.solid, this) != this) shapes.push_back(&shape);
    unweighed = true;
    const Vec3 seen = shape.Owner()->WorldScale();
    // A shape flattened to nothing stays listed without fixtures; a later Rebuild tries it again.
    if (seen.x == 0 || seen.y == 0) return;
    ShapeParts2D parts(shape, *solver, object);
    shape.Outline(parts);
    if (parts.bad)
        Log::Warning("Shape without an inside, or of a size that isn't a number, left out: " + shape.Owner()->Path());
}

void Solid2D::Remove(Shape2D& shape) {
    std::erase(shapes, &shape);
    shape.solid = nullptr;
    unweighed = true;
    for (b2Fixture *fixture = solver->GetFixtureList(), *next; fixture; fixture = next) {
        next = fixture->GetNext();
        if (ShapeOf(*fixture) == &shape) solver->DestroyFixture(fixture);
    }
}

void Solid2D::Rebuild() {
    while (b2Fixture* fixture = solver->GetFixtureList()) solver->DestroyFixture(fixture);
    for (Shape2D* shape : std::vector(shapes)) Add(*shape);
    for (WheelJoint2D* joint : Solver2D::I().joints) joint->Rebuild(*this);
    Weigh();
}

// --- values ---

void Solid2D::Weigh() {
    unweighed = false;
    if (!body) return;
    for (b2Fixture* fixture = solver->GetFixtureList(); fixture; fixture = fixture->GetNext())
        fixture->SetDensity(fixture->IsSensor() ? 0 : std::max(ShapeOf(*fixture)->density, 0.f));
    solver->ResetMassData();
    // Static and kinematic bodies have no mass, and the division below needs one.
    if (body->mass <= 0 || solver->GetMass() <= 0) return;
    b2MassData weight;
    solver->GetMassData(&weight);
    // Shapes that weigh 4 with inertia 2, set to mass 1, get inertia 0.5.
    weight.I *= body->mass / weight.mass;
    weight.mass = body->mass;
    solver->SetMassData(&weight);
}

void Solid2D::TakeValues() {
    if (!body) return;
    const Values now{body->kind,        body->mass,       body->gravityScale, body->drag,
                     body->angularDrag, body->continuous, body->turns};
    // Step calls this each time; the setters below wake the body, so they run only on a change.
    if (now == values) return;
    solver->SetType(solverKinds[static_cast<int>(now.kind)]);
    solver->SetGravityScale(now.gravityScale);
    solver->SetLinearDamping(std::max(now.drag, 0.f));
    solver->SetAngularDamping(std::max(now.angularDrag, 0.f));
    solver->SetBullet(now.continuous);
    solver->SetFixedRotation(!now.turns);
    solver->SetAwake(true);
    values = now;
    // Must come last: SetType and SetFixedRotation reset the mass from the shapes.
    Weigh();
}

}  // namespace engine
