#pragma once

// Who stands in whose way, seen from above. The game looks at its boxes; levels are made and tested by these same
// lines.
namespace Proj_Pelk::Rules {

/// A car looks ahead along two lines, so far beside its middle.
constexpr float SideOfRays = 0.7f;
constexpr float CarWidth = 2.3f;
constexpr float CarLength[] = {0, 3.6f, 4.85f, 7.3f};  // by size
constexpr int Seats[] = {0, 4, 6, 10};

struct Body {
    float x = 0, z = 0;
    float turn = 0;  // degrees about the upright axis; 0 looks along z
    float width = CarWidth, length = 0;
};

enum class Way : int {
    Clear,
    Blocked,
    Scrapes,  // the car would get past, but its sides would touch
};

/// What the other one does to a car that drives straight on.
Way WayPast(const Body& car, const Body& other);

}  // namespace Proj_Pelk::Rules
