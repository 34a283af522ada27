#pragma once
#include "engine/base/Maths.h"
#include "engine/base/Ref.h"

namespace engine {

class Shape2D;

/// What a ray meets.
struct Hit2D {
    Ref<Shape2D> shape;
    Vec2 point, normal;
    float distance = 0;
    explicit operator bool() const { return static_cast<bool>(shape); }
};

/// Bodies that fall, push and roll in the plane of x and y; z plays no part. Steps of 0.02 s, whatever the frame rate:
/// the same start always ends alike. Between steps, bodies are shown between their last two places.
class Physics2D {
public:
    static Vec2 gravity;  // (0, -9.81)

    /// The nearest shape on the way, triggers included. One that holds `from` is met at distance 0.
    static Hit2D Ray(Vec2 from, Vec2 direction, float length, int layers = -1);
    static Hit2D RayTo(Vec2 from, Vec2 to, int layers = -1) { return Ray(from, to - from, Distance(from, to), layers); }
    /// A shape that the circle touches, triggers included; null where there is none.
    static Shape2D* Touching(Vec2 at, float radius, int layers = -1);
    /// Bodies of the solver, those of shapes without a `Body2D` included.
    static int BodyCount();

    // For the frame loop.
    static void BeginSteps();          // everything stands where it really is
    static void Step();                // one fixed step, then what touched is told
    static void EndSteps(float part);  // `part` of a step has passed since the last one
};

}  // namespace engine
