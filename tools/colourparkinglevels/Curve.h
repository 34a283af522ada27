#pragma once
#include <optional>

#include "games/colourparking/data/LevelRows.h"
#include "tools/colourparkinglevels/Draft.h"

namespace ColourLevels {

/// What the levels should be like, one after another: two waves in each ten, and new things in the calm ones.
struct Plan {
    int cars = 12, colours = 4, mixing = 20, spots = 5;
    int grey = 0;      // percent of the cars that are hemmed in
    int longCars = 0;  // at least; the pattern grows until it holds them
    Pattern pattern;
    Aims aims;
    /// Colours that stand fast, of the cars in ports and on the belt.
    std::vector<std::vector<int>> portColours;
    std::vector<int> beltColours;

    static Plan Of(int level);
    /// For the same level as a board in cells: both boards share their row of the table.
    static Plan InCells(const Proj_Pelk::LevelConfig& row);
};

struct Made {
    Draft draft;
    Measure measure;  // over lines that it wasn't made with
};
/// The best of some drafts; none where each has lines with which nobody could win.
std::optional<Made> MakeLevel(int level, Plan plan);

}  // namespace ColourLevels
