#pragma once
#include <optional>

#include "tools/colourparkinglevels/Draft.h"

namespace ColourLevels {

/// What the levels should be like, one after another: two waves in each ten, and new things in the calm ones.
struct Plan {
    int cars = 12, colours = 4, mixing = 20, spots = 5;
    int grey = 0;  // percent of the cars that are hemmed in
    Pattern pattern;
    Aims aims;

    static Plan Of(int level);
};

struct Made {
    Draft draft;
    Measure measure;  // over lines that it wasn't made with
};
/// The best of some drafts; none where each has lines with which nobody could win.
std::optional<Made> MakeLevel(int level);

}  // namespace ColourLevels
