/*
 * Runs the shared physics world: it gathers bodies and waiting shapes, makes the fixed steps,
 * reports touches and answers queries. Sync first brings in what code has changed; Step then sets
 * speeds, lets the solver run, places the objects and only after that calls the contact hooks, so
 * these see the new places and an unlocked world. Count merely notes contacts in `touches` and
 * `changed`, for TellTouches to read later. The world is made on first use and goes with the last
 * body.
 */
#include "engine/physics/Solver2D.h"

#include "engine/physics/WheelJoint2D.h"

namespace engine {

Solver2D& Solver2D::I() {
    static auto& solver = *new Solver2D;
    return solver;
}

b2World& Solver2D::World() {
    if (!world) {
        world = std::make_unique<b2World>(ToSolver(Physics2D::gravity));
        world->SetContactListener(this);
        world->SetDestructionListener(this);
    }
    return *world;
}

void Solver2D::Join(Solid2D& solid) {
    const auto depth = [](const SceneObject& object) {
        int depth = 0;
        for (const SceneObject* at = object.Parent(); at; at = at->Parent()) ++depth;
        return depth;
    };
    // Solids are sorted by depth as they join, since placing a parent also moves its children,
    // which must be placed after it. With depths 0, 1, 1, 2 a new 1 goes in before the 2.
    const int own = depth(solid.object);
    auto place = solids.end();
    while (place != solids.begin() && depth((*std::prev(place))->object) > own) --place;
    solids.insert(place, &solid);
}

/// With its last body the world goes, too: a level that begins anew then ends like the first time, to the last digit.
void Solver2D::Leave(Solid2D& solid) {
    std::erase(solids, &solid);
    if (!solids.empty()) return;
    world.reset();
    touches.clear();
    changed.clear();
}

void Solver2D::Sync() {
    if (fresh.empty() && seenChanges == Placement::Changes()) return;
    // First, so that new shapes are measured against bodies that stand where their objects do.
    for (Solid2D* solid : solids) solid->Follow();
    for (Shape2D* shape : std::exchange(fresh, {})) {
        shape->waits = false;
        if (Body2D* body = Body2D::Of(shape->Owner())) {
            body->solid->Add(*shape);
        } else {
            shape->own = std::make_unique<Solid2D>(*shape->Owner(), nullptr);
            shape->own->Add(*shape);
        }
    }
    for (Solid2D* solid : solids)
        if (solid->unweighed) solid->Weigh();
    seenChanges = Placement::Changes();
}

void Solver2D::Step() {
    if (solids.empty() && fresh.empty()) return;
    Sync();
    for (Solid2D* solid : solids) {
        solid->TakeValues();
        solid->before = solid->solver->GetPosition();
        solid->angleBefore = solid->solver->GetAngle();
        if (solid->sent) {
            const float step = Clock::I().fixedStep;
            // The speed that covers the gap in one step: from 1 to 1.1 in 0.02 s is 5 a second.
            solid->solver->SetLinearVelocity((1 / step) * (solid->target - solid->before));
        }
    }
    for (WheelJoint2D* joint : joints) joint->Refresh();
    World().SetGravity(ToSolver(Physics2D::gravity));
    World().Step(Clock::I().fixedStep, 8, 3);
    // Without this the body would glide on with the speed of its last order.
    for (Solid2D* solid : solids)
        if (std::exchange(solid->sent, false)) solid->solver->SetLinearVelocity({0, 0});
    Place(1);
    TellTouches();
}

void Solver2D::Place(float part) {
    // Own writes may count as seen only if nothing else was pending; otherwise Sync would miss a
    // move made by code.
    const bool known = seenChanges == Placement::Changes();
    // What code has moved stays there and is taken over by the next step. It must be known beforehand: a body that is
    // placed carries along those below it.
    for (Solid2D* solid : solids) solid->ours = solid->body && solid->object.Version() == solid->version;
    for (Solid2D* solid : solids)
        if (solid->ours) solid->Place(part);
    if (known) seenChanges = Placement::Changes();
}

// --- what touches what ---

void Solver2D::Count(b2Contact& contact, int by) {
    Shape2D *a = ShapeOf(*contact.GetFixtureA()), *b = ShapeOf(*contact.GetFixtureB());
    if (a->Id() > b->Id()) std::swap(a, b);
    const Pair pair{a->Id(), b->Id()};
    Touch& touch = touches[pair];
    if (!touch.a) {
        const auto object = [](b2Fixture* fixture) {
            return &reinterpret_cast<Solid2D*>(fixture->GetBody()->GetUserData().pointer)->object;
        };
        // The pair is ordered by id, the fixtures are not: if fixture A has the shape with id 7
        // and B the one with 3, a is 3, and its body is that of fixture B.
        const bool turned = ShapeOf(*contact.GetFixtureA()) != a;
        touch.a = a, touch.b = b;
        touch.bodyA = object(turned ? contact.GetFixtureB() : contact.GetFixtureA());
        touch.bodyB = object(turned ? contact.GetFixtureA() : contact.GetFixtureB());
    }
    // A shape may consist of many fixtures, so it touches until the count of their contacts is
    // back at 0.
    touch.count += by;
    if (by > 0) touch.began = true;
    changed.push_back(pair);
}

void Solver2D::TellTouches() {
    // Taken out first: what the hooks cause lands in a new list for the next call.
    for (const Pair& pair : std::exchange(changed, {})) {
        auto found = touches.find(pair);
        if (found == touches.end()) continue;
        Touch& touch = found->second;
        // A touch that began and ended within one step has both set. One that was told, broke off
        // and came back in the same step has neither, so nothing is told.
        const bool enters = touch.began && !touch.told, leaves = touch.count <= 0;
        touch.began = false;
        touch.told = !leaves;
        const Touch kept = touch;  // those who are told may change everything
        if (leaves) touches.erase(found);
        if (!kept.a || !kept.b) continue;
        const bool area = kept.a->trigger || kept.b->trigger;
        if (enters) Tell(kept, area ? &ContactHooks2D::OnEnter2D : &ContactHooks2D::OnCollision2D);
        if (leaves && area && kept.a && kept.b) Tell(kept, &ContactHooks2D::OnExit2D);
    }
    // Copies, because hooks may change `touches` during the walk.
    std::vector<Touch> staying;
    for (const auto& [pair, touch] : touches)
        if (touch.a && touch.b && (touch.a->tellsStay || touch.b->tellsStay)) staying.push_back(touch);
    for (const Touch& touch : staying)
        if (touch.a && touch.b) Tell(touch, &ContactHooks2D::OnStay2D);
}

// Both shapes must exist on entry. Each side is told in turn, first the shape's own object, then
// its body's.
void Solver2D::Tell(const Touch& touch, Hook hook) {
    const bool area = touch.a->trigger || touch.b->trigger;
    const auto tell = [&](const Ref<Shape2D>& own, const Ref<SceneObject>& ownBody, const Ref<Shape2D>& other,
                          const Ref<SceneObject>& otherBody) {
        // Refs are collected before the first call, so a component destroyed by another's hook is
        // skipped, not called.
        std::vector<Ref<Component>> told;
        const auto ask = [&told](const SceneObject* object) {
            for (Component* component : object->Components())
                if (dynamic_cast<ContactHooks2D*>(component)) told.emplace_back(component);
        };
        if (own) ask(own->Owner());
        if (own && ownBody && ownBody != own->Owner()) ask(ownBody.Get());
        for (const Ref<Component>& component : told) {
            if (!component || !own || !other || !otherBody) continue;
            const Contact2D contact{area ? *other->Owner() : *otherBody, *other, *own};
            Guarded(ClassNameOf(*component) + " in contact",
                    [&] { (dynamic_cast<ContactHooks2D&>(*component).*hook)(contact); });
        }
    };
    tell(touch.a, touch.bodyA, touch.b, touch.bodyB);
    tell(touch.b, touch.bodyB, touch.a, touch.bodyA);
}

void Solver2D::SayGoodbye(b2Joint* joint) {
    // The solver destroys joints along with a body; the pointer is cleared so that it isn't used
    // afterwards.
    reinterpret_cast<WheelJoint2D*>(joint->GetUserData().pointer)->joint = nullptr;
}

// --- questions ---

Vec2 Physics2D::gravity{0, -9.81f};

Shape2D* Physics2D::Touching(Vec2 at, float radius, int layers) {
    if (!std::isfinite(at.x) || !std::isfinite(at.y)) return nullptr;
    Solver2D& solver = Solver2D::I();
    solver.Sync();
    if (!solver.Count()) return nullptr;
    struct Find : b2QueryCallback {
        b2CircleShape circle;
        float radius = 0;
        int layers = 0;
        Shape2D* found = nullptr;
        bool ReportFixture(b2Fixture* fixture) override {
            Shape2D* shape = ShapeOf(*fixture);
            // Bit n of `layers` lets in layer n: 5 admits 0 and 2, and -1 has every bit set.
            if (!(layers >> shape->Owner()->Layer() & 1)) return true;
            // Polygons wear a thin skin, which nobody else knows of.
            const float skin = fixture->GetType() == b2Shape::e_circle ? 0 : b2_polygonRadius;
            // b2TestOverlap counts the skin in, so it is taken off here. At radius 0 this turns
            // negative for polygons, and only TestPoint decides.
            circle.m_radius = radius - skin;
            if (fixture->TestPoint(circle.m_p)) found = shape;
            if (circle.m_radius < 0 || found) return !found;
            b2Transform still;
            still.SetIdentity();
            for (int child = 0; child < fixture->GetShape()->GetChildCount() && !found; ++child)
                if (b2TestOverlap(&circle, 0, fixture->GetShape(), child, still, fixture->GetBody()->GetTransform()))
                    found = shape;
            // False ends the query, so the first match wins, not the nearest.
            return !found;
        }
    } find;
    find.circle.m_p = ToSolver(at);
    find.radius = std::max(radius, 0.f);
    find.layers = layers;
    const b2Vec2 reach{find.radius, find.radius};
    b2AABB area;
    area.lowerBound = find.circle.m_p - reach, area.upperBound = find.circle.m_p + reach;
    solver.World().QueryAABB(&find, area);
    return find.found;
}

Hit2D Physics2D::Ray(Vec2 from, Vec2 direction, float length, int layers) {
    const Vec2 way = direction.Normalized();
    // Touching also runs Sync, so the ray needs no call of its own.
    if (Shape2D* around = Touching(from, 0, layers)) return {around, from, -way, 0};
    const Vec2 to = from + way * length;
    if (!std::isfinite(to.x) || !std::isfinite(to.y) || !(length > 0) || from == to) return {};
    Solver2D& solver = Solver2D::I();
    if (!solver.Count()) return {};
    struct See : b2RayCastCallback {
        int layers = 0;
        Hit2D hit;
        float nearest = 1;
        float ReportFixture(b2Fixture* fixture, const b2Vec2& point, const b2Vec2& normal, float part) override {
            Shape2D* shape = ShapeOf(*fixture);
            // -1 leaves the fixture out and keeps the ray's length.
            if (!(layers >> shape->Owner()->Layer() & 1)) return -1;
            hit.shape = shape, hit.point = FromSolver(point), hit.normal = FromSolver(normal);
            // Cuts the ray off here, so later reports are nearer and the last one wins: at length
            // 10, parts 0.6 and then 0.25 give distance 2.5.
            return nearest = part;
        }
    } see;
    see.layers = layers;
    solver.World().RayCast(&see, ToSolver(from), ToSolver(to));
    see.hit.distance = see.nearest * length;
    return see.hit ? see.hit : Hit2D{};
}

int Physics2D::BodyCount() { return Solver2D::I().Count(); }
// Takes back the in-between places that EndSteps has shown.
void Physics2D::BeginSteps() { Solver2D::I().Place(1); }
void Physics2D::Step() { Solver2D::I().Step(); }
void Physics2D::EndSteps(float part) { Solver2D::I().Place(part); }

}  // namespace engine
