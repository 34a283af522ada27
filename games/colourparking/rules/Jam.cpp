#include "games/colourparking/rules/Jam.h"

#include <algorithm>
#include <cmath>
#include <utility>

namespace Proj_Pelk::Rules {

namespace {

/// Whether a line ahead from beside the car's middle meets the body.
bool Meets(const Body& car, float beside, const Body& other) {
    constexpr float radians = 3.14159265f / 180, endless = 100;
    const float a = car.turn * radians, b = other.turn * radians;
    const float aheadX = std::sin(a), aheadZ = std::cos(a);
    const float fromX = car.x - aheadZ * beside - other.x, fromZ = car.z + aheadX * beside - other.z;
    // In the other's own axes: to its right and ahead
    const float from[] = {fromX * std::cos(b) - fromZ * std::sin(b), fromX * std::sin(b) + fromZ * std::cos(b)};
    const float ahead[] = {aheadX * std::cos(b) - aheadZ * std::sin(b), aheadX * std::sin(b) + aheadZ * std::cos(b)};
    const float half[] = {other.width / 2, other.length / 2};
    float enters = 0, leaves = endless;
    for (int axis = 0; axis < 2; ++axis) {
        if (std::abs(ahead[axis]) < 1e-5f) {
            if (std::abs(from[axis]) > half[axis]) return false;
            continue;
        }
        float near = (-half[axis] - from[axis]) / ahead[axis], far = (half[axis] - from[axis]) / ahead[axis];
        if (near > far) std::swap(near, far);
        enters = std::max(enters, near), leaves = std::min(leaves, far);
    }
    return enters < leaves;
}

}  // namespace

Way WayPast(const Body& car, const Body& other) {
    if (Meets(car, SideOfRays, other) || Meets(car, -SideOfRays, other)) return Way::Blocked;
    for (float beside : {0.f, 0.35f, 0.92f, CarWidth / 2})
        if (Meets(car, beside, other) || Meets(car, -beside, other)) return Way::Scrapes;
    return Way::Clear;
}

}  // namespace Proj_Pelk::Rules
