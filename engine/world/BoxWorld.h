#pragma once
#include <span>

#include "engine/scene/Layers.h"
#include "engine/world/BoxCollider.h"

namespace engine {

struct BoxHit {
    BoxCollider* box = nullptr;
    Vec3 point;
    float distance = 0;  // from the start of the ray, or from the middle of the sphere

    SceneObject* Object() const { return box ? box->Owner() : nullptr; }
    template <class T>
    T* Get() const {
        return box ? box->Owner()->template Get<T>() : nullptr;
    }
    explicit operator bool() const { return box != nullptr; }
};

enum class Triggers : uint8_t { Hit, Ignore };

/// All boxes that are switched on. Questions answer nearest first and allocate nothing.
class BoxWorld {
public:
    static constexpr float Endless = 1e9f;

    /// The nearest box on the way. One that the ray starts in isn't hit, nor one that it only glides along.
    static BoxHit Ray(Vec3 from, Vec3 direction, float length = Endless, int layers = Layers::All,
                      Triggers triggers = Triggers::Hit);
    /// Fills the buffer with the nearest ones and answers how many it wrote.
    static int RayAll(Vec3 from, Vec3 direction, float length, std::span<BoxHit> into, int layers = Layers::All,
                      Triggers triggers = Triggers::Hit);
    /// What a sphere touches, also those that it lies in.
    static int Sphere(Vec3 middle, float radius, std::span<BoxHit> into, int layers = Layers::All,
                      Triggers triggers = Triggers::Hit);

    /// The frame loop tells, after each fixed step, who has begun to touch whom.
    static void StepEnters();
    /// For who drives boxes himself: a frame in parts of at most that many seconds, with the enters of each. In a frame
    /// of half a second a car would pass the road unseen.
    static void MoveInParts(float seconds, float longest, const std::function<void(float part)>& move);

private:
    friend class BoxCollider;
    /// One that is switched off touches nothing any more.
    static void Part(const BoxCollider& box);
};

}  // namespace engine
