#pragma once
#include "games/colourparking/rules/Jam.h"
#include "games/colourparking/rules/Puzzle.h"
#include "tools/colourparkinglevels/Dice.h"

namespace ColourLevels {

using namespace Proj_Pelk::Rules;

/// The outline that the cars of a board fill.
enum class Outline : int { Block, Diamond, Frame, Cross, TwoBlocks, Disc, Tee, TwoColumns, Heart, Stripes, Hourglass };

struct Pattern {
    Outline outline = Outline::Block;
    float turn = 0;                // the whole, in degrees
    float width = 14, depth = 17;  // half of it
    float middleZ = -22;
    bool mirror = false;
    int share[4] = {0, 5, 3, 2};  // how often a size is tried
    std::vector<int> ports;       // cars in each
    std::vector<int> portSizes;   // of their cars; drawn where they are missing
    int belt = 0;                 // cars on it
    bool wholeUnits = false;      // cars stand only where a board in cells can name their place
};

struct Place {
    float x = 0, z = 0, turn = 0;
    int size = 0;
};

/// Cars that can all get out, and what stands in whose way.
struct Layout {
    /// A line of the level's file: a car, or a port with its cars.
    struct Row {
        std::vector<int> cars;
        Place port;      // of size 0 for a car
        int number = 0;  // of the port, as the pattern counts them
    };
    std::vector<Place> cars;     // in an order in which they can leave
    std::vector<CarSet> before;  // all that must leave earlier, near and far
    std::vector<Row> rows;
    std::vector<int> beltCars;
    float middleZ = 0;  // of the pattern

    void Add(Place car, CarSet before);
    /// False where the pattern holds fewer cars than that, or one couldn't get out.
    static bool Fill(const Pattern& pattern, int cars, Dice& dice, Layout& into);
};

}  // namespace ColourLevels
