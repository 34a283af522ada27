#pragma once
#include "tools/parkinglevels/Measure.h"
#include "tools/parkinglevels/Patterns.h"

namespace ParkingLevels {

/// What a board is made of.
struct Recipe {
    int width = 10, height = 12, cars = 12;
    int small = 3, middle = 2, large = 1;  // how often each length comes
    float across = 0.5f;                   // share of the cars
    int pavement = 0;                      // rows at the near edge where nobody parks
    Mask mask;
};

/// What it should be like.
struct Aim {
    float free = 5, rounds = 4, search = 2, tightest = 4, backward = 0;
    int stuck = 0;  // cars of a knot

    /// 0 is perfect.
    float Miss(const Measure& measure) const;
};

/// Parks cars among what stands there already, then changes one after the other and keeps what comes nearer to the aim.
/// Answers by how much it is missed.
float ParkCars(Layout& layout, const Recipe& recipe, const Aim& aim, Random& random);

/// Parks mirrored cars so closely that they fill the mask; the best of many fillings. Answers the share that they cover.
float FillWithCars(Layout& layout, const Mask& mask, const Aim& aim, Random& random, int tries);

}  // namespace ParkingLevels
