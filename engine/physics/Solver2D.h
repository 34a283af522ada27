#pragma once
#include <box2d/box2d.h>

#include "engine/physics/Body2D.h"
#include "engine/physics/Contacts2D.h"
#include "engine/physics/Physics2D.h"
#include "engine/physics/Shapes2D.h"
#include "engine/scene/SceneObject.h"

// What stands behind the components; nobody outside this folder includes it.
namespace engine {

class WheelJoint2D;

/// One body of the solver: that of a `Body2D`, or that of a shape which has none above.
struct Solid2D {
    Solid2D(SceneObject& object, Body2D* body);
    ~Solid2D();
    Solid2D(const Solid2D&) = delete;

    void Add(Shape2D& shape);
    void Remove(Shape2D& shape);
    void Weigh();
    /// Takes over what code has changed: the object's place, its scale, the body's values.
    void Follow();
    void TakeValues();
    void Rebuild();
    /// Puts the object where the body is, or `part` of the way there from its place before the last step.
    void Place(float part);
    Vec2 At() const { return {solver->GetPosition().x, solver->GetPosition().y}; }

    SceneObject& object;
    Body2D* const body;
    b2Body* solver = nullptr;
    std::vector<Shape2D*> shapes;
    bool unweighed = false;

private:
    void ReadPlace();
    uint32_t version = 0;  // of the placement, as last read or written
    Vec3 placed, scale;
    Quat turned, flat;  // `flat`: what is left of the rotation without the turn in the plane
    b2Vec2 before{0, 0};
    float angleBefore = 0;
    b2Vec2 target{0, 0};
    bool sent = false;
    bool ours = false;  // the object still stands where it was placed
    friend class Body2D;
    friend class Solver2D;
    struct Values {
        Body2D::Kind kind;
        float mass, gravityScale, drag, angularDrag;
        bool continuous, turns;
        bool operator==(const Values&) const = default;
    };
    std::optional<Values> values;
};

/// Hands the outline of a shape to the solver, seen from its body.
struct ShapeParts2D {
    ShapeParts2D(const Shape2D& shape, b2Body& body, const SceneObject& frame);
    void Polygon(std::span<const Vec2> points);
    void Circle(Vec2 middle, float radius);
    void Chain(std::span<const Vec2> points, bool closed);
    bool bad = false;

private:
    b2Vec2 Seen(Vec2 local) const;
    void Put(const b2Shape& shape);
    const Shape2D& shape;
    b2Body& body;
    const Matrix& toWorld;
    Vec2 origin;
    b2Rot back;
    b2FixtureDef fixture;
};

class Solver2D : b2ContactListener, b2DestructionListener {
public:
    static Solver2D& I();
    b2World& World();
    /// Brings the solver in line with the scene; done before each step and each question.
    void Sync();
    void Step();
    void Place(float part);
    void Join(Solid2D& solid);
    void Leave(Solid2D& solid);
    int Count() const { return static_cast<int>(solids.size()); }

    std::vector<Shape2D*> fresh;  // switched on, and not yet part of a body
    std::vector<WheelJoint2D*> joints;

private:
    struct Touch {
        Ref<Shape2D> a, b;
        Ref<SceneObject> bodyA, bodyB;
        int count = 0;
        bool told = false, began = false;
    };
    using Pair = std::pair<uint64_t, uint64_t>;
    void BeginContact(b2Contact* contact) override { Count(*contact, 1); }
    void EndContact(b2Contact* contact) override { Count(*contact, -1); }
    void Count(b2Contact& contact, int by);
    void SayGoodbye(b2Joint* joint) override;
    void SayGoodbye(b2Fixture*) override {}
    void TellTouches();
    using Hook = void (ContactHooks2D::*)(const Contact2D&);
    static void Tell(const Touch& touch, Hook hook);

    std::unique_ptr<b2World> world;
    std::vector<Solid2D*> solids;  // those higher in the tree first
    std::map<Pair, Touch> touches;
    std::vector<Pair> changed;
    uint64_t seenChanges = 0;
};

inline b2Vec2 ToSolver(Vec2 v) { return {v.x, v.y}; }
inline Vec2 FromSolver(b2Vec2 v) { return {v.x, v.y}; }
inline Shape2D* ShapeOf(const b2Fixture& fixture) {
    return reinterpret_cast<Shape2D*>(const_cast<b2Fixture&>(fixture).GetUserData().pointer);
}

}  // namespace engine
