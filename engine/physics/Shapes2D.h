#pragma once
#include "engine/scene/Component.h"

namespace engine {

struct Solid2D;
struct ShapeParts2D;

/// A solid outline, or, as a trigger, an area that only tells who is in it. Belongs to the nearest `Body2D` on its
/// object or above; without one it stands still, or follows its object by leaps.
class Shape2D : public Component {
public:
    bool trigger = false;
    float friction = 0.4f, bounce = 0;
    float density = 1;  // how much it counts in the body's weight and balance
    Vec2 offset;
    bool tellsStay = false;  // `OnStay2D` is called in every step, not only the first
    /// After changing any of them, or its place below its body.
    void Changed();

    /// The upright box around it, in the world.
    Rect Bounds() const;
    Shape2D();
    ~Shape2D() override;
    void OnEnabled() override;
    void OnDisabled() override;

private:
    friend struct Solid2D;
    friend class Solver2D;
    virtual void Outline(ShapeParts2D& parts) const = 0;
    Solid2D* solid = nullptr;      // the one that it is part of
    std::unique_ptr<Solid2D> own;  // where there is no body above
    bool waits = false;            // to become part of one
};

class BoxShape2D : public Shape2D {
public:
    Vec2 size{1, 1};
    FIELDS(trigger, friction, bounce, density, offset, tellsStay, size)

private:
    void Outline(ShapeParts2D& parts) const override;
};

class CircleShape2D : public Shape2D {
public:
    float radius = 0.5f;
    FIELDS(trigger, friction, bounce, density, offset, tellsStay, radius)

private:
    void Outline(ShapeParts2D& parts) const override;
};

/// Any simple outline, bulging or not.
class PolygonShape2D : public Shape2D {
public:
    std::vector<Vec2> points;
    FIELDS(trigger, friction, bounce, density, offset, tellsStay, points)

private:
    void Outline(ShapeParts2D& parts) const override;
};

/// A line of edges without an inside; things roll over its corners without a bump. Solid seen from the left of its way.
class ChainShape2D : public Shape2D {
public:
    std::vector<Vec2> points;
    bool closed = false;
    FIELDS(trigger, friction, bounce, density, offset, tellsStay, points, closed)

private:
    void Outline(ShapeParts2D& parts) const override;
};

}  // namespace engine
