#pragma once
#include "engine/base/Maths.h"
#include "engine/draw/Mesh.h"

namespace engine {

struct WorldPlace;

/// A ball around something, to find out quickly whether it may be seen.
struct Ball {
    Vec3 middle;
    float radius;
    static Ball Around(const WorldPlace& place, const Mesh::Box& box);
};

/// What a camera sees: the room between six planes.
class Sight {
public:
    explicit Sight(const Matrix& toScreen);
    /// Also on its way from its place to another one, as far as its shadow may fall.
    bool Sees(const Ball& ball, Vec3 way) const;

private:
    Vec4 sides[6];  // a point lies inside where all are positive
};

}  // namespace engine
