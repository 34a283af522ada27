#pragma once
#include <array>
#include <cstdint>
#include <vector>

// The board on whole cells, as quick as a search needs it. What comes out of it is proved by the game's own rules.

namespace ParkingLevels {

struct Cell {
    int x = 0, y = 0;  // from 0; y grows toward the player
};
/// Two cells wide.
struct Car {
    int x = 0, y = 0;  // its far left cell
    int length = 3;
    bool across = false;
    bool inverse = false;  // looks to the left or toward the player
    int Wide() const { return across ? length : 2; }
    int Deep() const { return across ? 2 : length; }
};
struct Hedge {
    Cell at;
    int length = 1;
    bool across = true;
};

struct Layout {
    int id = 0, width = 10, height = 12;
    std::vector<Car> cars;
    std::vector<Cell> cones, barriers;
    std::vector<Hedge> hedges;
    std::vector<std::vector<Cell>> walks;  // of people

    int HedgedSides() const;
};

enum Way : int { Forward = 1, Back = -1 };
struct Move {
    int car = -1;
    Way way = Forward;
};

/// A position. Barriers are up: no level needs one to sink.
class Grid {
public:
    static constexpr int MostWide = 20, MostDeep = 28, MostCars = 64;
    struct Drive {
        int cells = 0;
        bool out = false;
        int hit = -1;  // a car; -1 for what never moves
    };

    explicit Grid(const Layout& layout);
    bool Fits(const Car& car) const;
    void Add(const Car& car);
    void Remove(int car);
    Drive Look(int car, Way way) const;
    bool CanLeave(int car) const { return stands[size_t(car)] && (Look(car, Forward).out || Look(car, Back).out); }
    /// True when the car has left.
    bool Play(Move move);
    /// Sends all away who can leave, until nobody can. That never closes anybody's lane.
    void Peel();

    int Count() const { return count; }
    int Left() const { return left; }
    bool Stands(int car) const { return stands[size_t(car)]; }
    const Car& At(int car) const { return cars[size_t(car)]; }
    bool Empty(int x, int y) const { return x >= 0 && y >= 0 && x < width && y < height && cells[size_t(y)][size_t(x)] == Nothing; }
    uint64_t Key() const;

    int width, height;

private:
    static constexpr uint8_t Nothing = 255, Block = 254;
    void Paint(int car, uint8_t with);

    int count = 0, left = 0;
    std::array<std::array<uint8_t, MostWide>, MostDeep> cells;
    std::array<Car, MostCars> cars;
    std::array<bool, MostCars> stands{};
};

/// The fewest pushes aside that let everybody out; nothing where there is no way, or none was found among `most` positions.
int PushesNeeded(const Grid& start, int most = 3000);

}  // namespace ParkingLevels
