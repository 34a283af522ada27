#pragma once
#include <string>

#include "tools/parkinglevels/Grid.h"

namespace ParkingLevels {

/// Where cars may stand: rows of '#', the rest stays free.
using Mask = std::vector<std::string>;

/// Ground plans that make boards look different: "full", "alley" and "street" (a free lane across or down), "yard" (an
/// empty middle), "blocks" (two opposite corners free), "cross" (all four free), "diamond".
Mask GroundPlan(std::string_view name, int width, int height);

struct Picture {
    std::string name;
    Mask mask;
};
/// What the cars of a boss's board form, each the same on both sides.
const std::vector<Picture>& BossPictures();

/// Four cars that lock each other round a yard, a cone behind each: one has to be pushed aside. It takes 10 x 10 cells.
void AddKnot(Layout& layout, int x, int y);

}  // namespace ParkingLevels
