/*
 * Supplies the shapes that boards are built on. Ground plans are computed for any size from simple
 * formulas, while the pictures for bosses are read from a drawn sheet of left halves and mirrored.
 * Both end up as masks in which '#' marks a cell for cars. AddKnot works on a layout instead and
 * appends a fixed group of cars and cones.
 */
#include "tools/parkinglevels/Patterns.h"

#include <cmath>
#include <sstream>

namespace ParkingLevels {

namespace {

/// What the cars of bosses form, side by side: the left halves, which the right ones mirror.
constexpr std::string_view BossSheet = R"(
heart    tree      arrow     house
..####.  ......##  ......##  ......##
.#####.  ......##  ......##  ......##
#######  .....###  ....####  ....####
#######  ....####  ....####  ....####
#######  ....####  ..######  ..######
#######  ...#####  ..######  ..######
#######  ..######  ########  ########
.######  ..######  ########  ########
.######  .#######  .....###  ..######
..#####  ########  .....###  ..######
..#####  ########  .....###  ..####..
...####  ......##  .....###  ..####..
...####  ......##  .....###  ..####..
....###  ......##  .....###  ..####..
.....##  ......##  .....###  -
.....##  -         -         -

ring     bow      cup     star
....###  ####...  ######  ......##
..#####  ######.  ######  ......##
..#####  ######.  ######  .....###
#######  #######  ######  .....###
####...  #######  ######  ########
####...  #######  .#####  ########
####...  #######  .#####  ..######
####...  ######.  ..####  ..######
####...  ######.  ....##  ...#####
####...  ####...  ....##  ...#####
#######  -        ....##  ..######
..#####  -        ..####  ..#####.
..#####  -        ..####  .####...
....###  -        -       .####...

robot    diamond   butterfly  crown
....###  ......##  ####....   ##....##
....###  ......##  ######..   ##....##
....###  ....####  #######.   ###..###
#######  ....####  ########   ###..###
#######  ..######  ########   ########
##.####  ..######  .#######   ########
##.####  ########  ...#####   ########
##.####  ########  .#######   ########
...####  ########  ########   ########
...###.  ########  ########   ########
...###.  ..######  ######..   .#######
...###.  ..######  ####....   .#######
..####.  ....####  -          -
-        ....####  -          -
-        ......##  -          -
-        ......##  -          -
)";

// An empty line ends a row of pictures, and the next line gives the names of the new ones. Words
// are matched to pictures by their place in the line, so a picture that is already complete needs
// a "-" to keep the later ones in their columns. A half of 7 cells such as "..####." becomes the
// row "..####..####..".
std::vector<Picture> ReadPictures(std::string_view sheet) {
    std::vector<Picture> pictures;
    size_t band = 0;  // the first picture of the row of pictures that is read
    for (const std::string& line : Split(sheet, '\n')) {
        if (line.empty()) {
            band = pictures.size();
            continue;
        }
        const bool names = band == pictures.size();
        size_t place = band;
        std::istringstream words(line);
        for (std::string word; words >> word; ++place) {
            if (names)
                pictures.push_back({word, {}});
            else if (word != "-")
                pictures[place].mask.push_back(word + std::string(word.rbegin(), word.rend()));
        }
    }
    return pictures;
}

}  // namespace

// "alley" and "street" free exactly one row or column, the one at half the size; the others are
// cut by fractions and grow with the board. On 10 x 12 cells "yard" frees columns 3 to 6 in rows 4
// to 7. A name that isn't listed gives a full mask, as "full" does.
Mask GroundPlan(std::string_view name, int width, int height) {
    Mask mask(size_t(height), std::string(size_t(width), '#'));
    for (int y = 0; y < height; ++y)
        for (int x = 0; x < width; ++x) {
            const double u = (x + 0.5) / width * 2 - 1, v = (y + 0.5) / height * 2 - 1;  // from -1 to 1
            const bool hole = name == "alley"     ? std::abs(y - height / 2) < 1
                              : name == "street"  ? std::abs(x - width / 2) < 1
                              : name == "yard"    ? std::abs(u) < 0.36 && std::abs(v) < 0.3
                              : name == "blocks"  ? (u > 0.35 && v < -0.4) || (u < -0.35 && v > 0.4)
                              : name == "cross"   ? std::abs(u) > 0.55 && std::abs(v) > 0.6
                              : name == "diamond" ? std::abs(u) + std::abs(v) > 1.25
                                                  : false;
            if (hole) mask[size_t(y)][size_t(x)] = '.';
        }
    return mask;
}

const std::vector<Picture>& BossPictures() {
    // Read at the first call and kept, so the reference stays valid.
    static const std::vector<Picture> pictures = ReadPictures(BossSheet);
    return pictures;
}

// The cones stand one cell outside the square, so x and y have to be at least 1. Whether the cells
// are free isn't tested.
void AddKnot(Layout& layout, int x, int y) {
    constexpr int side = 8;  // of the square; two cells of play are the least that opens a lane
    const auto put = [&](int dx, int dy, bool across, bool inverse) {
        layout.cars.push_back({x + dx, y + dy, 4, across, inverse});
    };
    // Each car faces the side of the next, two cells away, and the cone behind it blocks one row
    // of its way back. Pushed forward, this first car moves from columns x to x + 3 to columns x +
    // 2 to x + 5. That clears x and x + 1, the lane of the fourth car; with one cell of play it
    // would still cover x + 1.
    put(0, 0, true, false), layout.cones.push_back({x - 1, y});
    put(side - 2, 0, false, true), layout.cones.push_back({x + side - 1, y - 1});
    put(side - 4, side - 2, true, true), layout.cones.push_back({x + side, y + side - 1});
    put(0, side - 4, false, false), layout.cones.push_back({x, y + side});
}

}  // namespace ParkingLevels
