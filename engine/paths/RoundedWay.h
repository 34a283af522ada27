#pragma once
#include <vector>

#include "engine/base/Maths.h"

namespace engine {

/// A way with rounded corners, asked by the distance from its beginning. Beyond its ends it goes straight on.
class RoundedWay {
public:
    /// The corners of a way that begins in the given direction.
    void Set(const std::vector<Vec3>& corners, Vec3 begins, float radius);
    void Clear() { points.clear(), far.clear(); }
    float Length() const { return far.empty() ? 0 : far.back(); }
    Vec3 At(float distance) const;

private:
    void Put(Vec3 point);
    std::vector<Vec3> points;
    std::vector<float> far;  // of each point
    Vec3 begins;
    mutable size_t last = 0;  // where it was asked last: the next question is mostly near
};

}  // namespace engine
