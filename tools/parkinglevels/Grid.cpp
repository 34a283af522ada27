/*
 * Keeps a parking position as a table of bytes: free, blocked for good, or the number of the car
 * that stands there. A layout is painted in once; then Look reads lanes cell by cell, and Play and
 * Remove repaint what changed. The list of cars and the table have to agree at all times.
 * PushesNeeded searches over whole copies of such grids.
 */
#include "tools/parkinglevels/Grid.h"

#include <set>
#include <unordered_set>

namespace ParkingLevels {

int Layout::HedgedSides() const {
    std::set<std::pair<bool, bool>> sides;
    for (const Hedge& hedge : hedges) sides.insert({hedge.across, hedge.across ? hedge.at.y > 0 : hedge.at.x > 0});
    return int(sides.size());
}

// Cars are numbered in the order of layout.cars. Bounds and overlaps aren't tested here, so the
// caller has to keep to the board and to MostCars.
Grid::Grid(const Layout& layout) : width(layout.width), height(layout.height) {
    for (auto& row : cells) row.fill(Nothing);
    const auto block = [this](int x, int y) { cells[size_t(y)][size_t(x)] = Block; };
    for (Cell cone : layout.cones) block(cone.x, cone.y);
    for (Cell barrier : layout.barriers) block(barrier.x, barrier.y);
    for (const Hedge& hedge : layout.hedges)
        for (int i = 0; i < hedge.length; ++i) block(hedge.at.x + (hedge.across ? i : 0), hedge.at.y + (hedge.across ? 0 : i));
    for (const Car& car : layout.cars) Add(car);
}

bool Grid::Fits(const Car& car) const {
    for (int y = car.y; y < car.y + car.Deep(); ++y)
        for (int x = car.x; x < car.x + car.Wide(); ++x)
            if (!Empty(x, y)) return false;
    return true;
}

void Grid::Paint(int number, uint8_t with) {
    const Car& car = cars[size_t(number)];
    for (int y = car.y; y < car.y + car.Deep(); ++y)
        for (int x = car.x; x < car.x + car.Wide(); ++x) cells[size_t(y)][size_t(x)] = with;
}

void Grid::Add(const Car& car) {
    cars[size_t(count)] = car, stands[size_t(count)] = true;
    Paint(count, uint8_t(count));
    ++count, ++left;
}

void Grid::Remove(int car) {
    Paint(car, Nothing);
    stands[size_t(car)] = false;
    --left;
}

namespace {
/// Toward higher cells.
bool Upward(const Car& car, Way way) { return car.across ? car.inverse == (way == Back) : car.inverse == (way == Forward); }
}  // namespace

// Walks from the car's end through both rows of its lane. A car across at x 2 with length 4 that
// goes upward starts at cell 6; on an empty board 10 wide it counts 4 cells and is out.
Grid::Drive Grid::Look(int number, Way way) const {
    const Car& car = cars[size_t(number)];
    const bool up = Upward(car, way);
    const int begin = car.across ? car.x : car.y, end = car.across ? width : height, step = up ? 1 : -1;
    Drive drive;
    for (int at = up ? begin + car.length : begin - 1; at >= 0 && at < end; at += step, ++drive.cells) {
        const uint8_t one = car.across ? cells[size_t(car.y)][size_t(at)] : cells[size_t(at)][size_t(car.x)];
        const uint8_t two = car.across ? cells[size_t(car.y) + 1][size_t(at)] : cells[size_t(at)][size_t(car.x) + 1];
        if (one == Nothing && two == Nothing) continue;
        drive.hit = one < Block ? one : two < Block ? two : -1;
        return drive;
    }
    drive.out = true;
    return drive;
}

bool Grid::Play(Move move) {
    const Drive drive = Look(move.car, move.way);
    if (drive.out) {
        Remove(move.car);
        return true;
    }
    // Paint takes the place from `cars`, so the old cells have to be wiped before that place
    // changes.
    Paint(move.car, Nothing);
    Car& car = cars[size_t(move.car)];
    (car.across ? car.x : car.y) += Upward(car, move.way) ? drive.cells : -drive.cells;
    Paint(move.car, uint8_t(move.car));
    return false;
}

void Grid::Peel() {
    for (bool again = true; again && left;) {
        again = false;
        for (int car = 0; car < count; ++car)
            if (CanLeave(car)) Remove(car), again = true;
    }
}

uint64_t Grid::Key() const {
    uint64_t key = 1469598103934665603ull;
    // y stays below 32, so two places never give the same number; the added 1 tells a car at 0, 0
    // from one that has left.
    for (int i = 0; i < count; ++i)
        key = (key ^ uint64_t(stands[size_t(i)] ? cars[size_t(i)].x * 32 + cars[size_t(i)].y + 1 : 0)) * 1099511628211ull;
    return key ^ (key >> 29);
}

// Breadth first, so the first empty board in the list has the fewest pushes. Leaving costs
// nothing: each position is peeled before it is stored, and a move from it can therefore only be a
// push.
int PushesNeeded(const Grid& start, int most) {
    struct Position {
        Grid grid;
        int pushes;
    };
    std::vector<Position> open{{start, 0}};
    open.front().grid.Peel();
    std::unordered_set<uint64_t> known{open.front().grid.Key()};
    for (size_t at = 0; at < open.size() && int(open.size()) < most; ++at) {
        if (open[at].grid.Left() == 0) return open[at].pushes;
        for (int car = 0; car < start.Count(); ++car)
            for (Way way : {Forward, Back}) {
                // A drive of no cells would give the same position again.
                if (!open[at].grid.Stands(car) || open[at].grid.Look(car, way).cells == 0) continue;
                Grid next = open[at].grid;
                next.Play({car, way});
                next.Peel();
                if (known.insert(next.Key()).second) open.push_back({next, open[at].pushes + 1});
            }
    }
    return -1;
}

}  // namespace ParkingLevels
