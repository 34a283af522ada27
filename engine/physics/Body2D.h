#pragma once
#include "engine/base/Maths.h"
#include "engine/scene/Component.h"

namespace engine {

struct Solid2D;

/// Moves its object by the laws of physics. The shapes of the object and of what lies below it, up to the next body,
/// are one piece. A body that is moved by its object's position stands there at once; a scale of -1 mirrors it, also
/// while it moves.
class Body2D : public Component {
public:
    enum class Kind : int {
        Dynamic,
        Moved,
        Still
    };  // `Moved`: goes where code sends it, and pushes what is in its way

    // All may be changed at any time.
    Kind kind = Kind::Dynamic;
    float mass = 1;  // of the whole; 0: from the size and density of its shapes
    float gravityScale = 1;
    float drag = 0, angularDrag = 0.05f;
    bool continuous = false;  // never passes through thin things, however fast
    bool turns = true;
    FIELDS(kind, mass, gravityScale, drag, angularDrag, continuous, turns)

    Vec2 Velocity() const;
    void SetVelocity(Vec2 velocity);
    float Spin() const;  // degrees a second, counter-clockwise
    void SetSpin(float degrees);
    /// Act during the next step, on the centre of mass; several add up. For a steady push, call it in `OnFixedStep`.
    void AddForce(Vec2 force);
    void AddTorque(float torque);
    /// For `Moved`: arrives there with the next step, and carries along what stands on it.
    void MoveTo(Vec2 position);
    bool Asleep() const;
    /// The one that moves this object: on it or above it; null for what stands still.
    static Body2D* Of(const SceneObject* object);

    Body2D();
    ~Body2D() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend struct Solid2D;
    friend class Solver2D;
    friend class WheelJoint2D;
    /// False, with one line in the log, for what isn't a number.
    bool Sound(Vec2 value, const char* what);
    std::unique_ptr<Solid2D> solid;
    bool complained = false;
};

}  // namespace engine
