#pragma once
#include "engine/base/Base.h"

namespace Proj_Tavik {

/// The board from above, as far as it decides who can drive where. One unit is a cell; x grows to the right, y away
/// from the player. Cars are two cells wide and drive along their own length only. Asking allocates nothing, nor does
/// filling it anew once it has been as full before.
class Jam {
public:
    enum Way : int { Forward = 1, Back = -1 };
    static constexpr float Endless = 100;

    struct Car {
        Vec2 middle;
        Vec2 ahead;  // of length 1, along x or y
        float half = 1.5f, halfWidth = 1;
        bool parked = true;  // one that drives stands in nobody's way
    };
    struct Move {
        int car = -1;
        Way way = Forward;
        explicit operator bool() const { return car >= 0; }
    };

    void Clear();
    /// Its number: 0 for the first.
    int Add(const Car& car);
    void AddWall(Vec2 low, Vec2 high);
    const std::vector<Car>& Cars() const { return cars; }

    /// How far it can drive before it touches something; at least `Endless` when it gets out.
    float Room(int car, Way way) const;
    bool CanLeave(int car, Way way) const { return Room(car, way) >= Endless; }
    /// Puts the car where it comes to rest; one that gets out stands in nobody's way any more. Answers whether it did.
    bool Drive(int car, Way way);

    /// The first car that can leave now, forward if it can.
    Move FindLeaving() const;
    /// Whether all get out one after the other, and nobody has to be driven against another one for it. Some boards
    /// need that.
    bool EmptiesWithoutBumps() const;
    /// The first car that makes room for another one to leave when it is driven as far as it goes.
    Move FindHelpful();

private:
    static constexpr int MostInLane = 10;
    struct Lane {
        std::array<int, MostInLane> cars;
        int count = 0;
        bool shut = false;  // by what can't be driven out of it
    };

    int AddBox(Vec2 low, Vec2 high, int car);
    void Place(int car, Vec2 middle);
    float Line(Vec2 from, Vec2 way) const;
    Lane LookInto(Vec2 from, Vec2 way) const;
    Move FindHelper(int stuck, Way way);

    std::vector<Car> cars;
    std::vector<int> boxOf;  // of each car
    std::vector<int> carOf;  // of each box; -1 for a wall
    std::vector<float> lowX, lowY, highX,
        highY;  // of each box, side by side, so that a question runs over them quickly
};

}  // namespace Proj_Tavik
