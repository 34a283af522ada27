#pragma once

namespace engine {

class SceneObject;
class Shape2D;

/// Two shapes that touch, seen from one of them.
struct Contact2D {
    SceneObject& other;    // collision: who owns the other body; trigger: the object of the other shape
    Shape2D &shape, &own;  // the other's and one's own
};

/// For components that want to know what touches their object. Called on the objects of both shapes and of their
/// bodies, after the step, so everything may be moved, switched off or destroyed. What touched in the same step is told
/// all the same, unless it was destroyed.
class ContactHooks2D {
public:
    virtual void OnCollision2D(const Contact2D&) {}
    virtual void OnEnter2D(const Contact2D&) {}  // a trigger, on either side
    virtual void OnExit2D(const Contact2D&) {}
    virtual void OnStay2D(const Contact2D&) {}  // a collision or a trigger, while one of the shapes says `tellsStay`

protected:
    ~ContactHooks2D() = default;
};

}  // namespace engine
