#pragma once
#include <array>
#include <bit>
#include <cstdint>
#include <unordered_set>
#include <vector>

// A level without time: between two taps everybody who can get in has got in. This decides whether it can be won.
namespace Proj_Pelk::Rules {

/// One bit a car.
using CarSet = uint64_t;
constexpr int MostCars = 64;
inline CarSet Only(int car) { return CarSet(1) << car; }
/// Takes the first car out of a set that isn't empty.
inline int TakeFirst(CarSet& cars) {
    const int first = std::countr_zero(cars);
    cars &= cars - 1;
    return first;
}

struct PuzzleCar {
    int colour = 0, seats = 4;
    bool hidden = false;  // grey until its way is clear
    CarSet before = 0;    // all that must leave earlier, near and far
};

struct Puzzle {
    std::vector<PuzzleCar> cars;  // in the order in which people come for them
    int spots = 5;
    CarSet All() const { return cars.size() == MostCars ? ~CarSet(0) : Only(static_cast<int>(cars.size())) - 1; }
};

/// Those who wait, by colour, the first one first.
using Line = std::vector<uint8_t>;

struct Parked {
    int8_t car = 0, colour = 0, free = 0;
};

struct Position {
    CarSet standing = 0;
    std::array<Parked, 16> spots{};  // the oldest arrival first
    int parked = 0;
    int boarded = 0;  // of the line

    bool IsClear(const Puzzle& puzzle, int car) const {
        return (standing & Only(car)) && !(puzzle.cars[static_cast<size_t>(car)].before & standing);
    }
    void Tap(const Puzzle& puzzle, int car);
    /// The first one takes the oldest car of his colour; full cars leave. Ends where he finds none, or at `until`.
    void Board(const Line& line, int until = 1 << 30);
};

/// Those cars, each only after all that stand before it. Empty where that can't be.
std::vector<int> DrivingOrder(const Puzzle& puzzle, CarSet cars);

/// Looks for taps that win. While the first one waits nobody gets in, so only one kind of plan makes sense: a car of
/// his colour, and before it all that stands in its way.
class Solver {
public:
    Solver(const Puzzle& puzzle, const Line& line, int mostPositions = 20000)
        : puzzle(puzzle), line(line), left(mostPositions) {}
    /// False also where it has looked at so many positions that it gives up.
    bool Win(Position from);
    std::vector<int> taps;  // of the win

private:
    static uint64_t KeyOf(const Position& position);
    const Puzzle& puzzle;
    const Line& line;
    int left;
    std::unordered_set<uint64_t> lost;
};

}  // namespace Proj_Pelk::Rules
