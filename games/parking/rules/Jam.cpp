#include "games/parking/rules/Jam.h"

namespace Proj_Tavik {

namespace {

constexpr float Nowhere = 1e6f;
/// A car feels along two lines just inside its sides: others may have stopped with their nose in its lane.
constexpr float SideLine = 0.9f;

std::array<Vec2, 2> Sides(const Jam::Car& car) {
    const Vec2 left(-car.ahead.y * SideLine, car.ahead.x * SideLine);
    return {car.middle + left, car.middle - left};
}

}  // namespace

void Jam::Clear() {
    cars.clear(), boxOf.clear(), carOf.clear();
    lowX.clear(), lowY.clear(), highX.clear(), highY.clear();
}

int Jam::Add(const Car& car) {
    const int number = int(cars.size());
    cars.push_back(car);
    boxOf.push_back(AddBox({}, {}, number));
    Place(number, car.middle);
    return number;
}

void Jam::AddWall(Vec2 low, Vec2 high) { AddBox(low, high, -1); }

int Jam::AddBox(Vec2 low, Vec2 high, int car) {
    carOf.push_back(car);
    lowX.push_back(low.x), lowY.push_back(low.y), highX.push_back(high.x), highY.push_back(high.y);
    return int(carOf.size()) - 1;
}

void Jam::Place(int number, Vec2 middle) {
    Car& car = cars[size_t(number)];
    car.middle = middle;
    const Vec2 at = car.parked ? middle : Vec2(Nowhere, Nowhere);
    const bool across = std::abs(car.ahead.x) > 0.5f;
    const Vec2 half = across ? Vec2(car.half, car.halfWidth) : Vec2(car.halfWidth, car.half);
    const auto box = size_t(boxOf[size_t(number)]);
    lowX[box] = at.x - half.x, highX[box] = at.x + half.x;
    lowY[box] = at.y - half.y, highY[box] = at.y + half.y;
}

/// The distance to the nearest thing ahead. What the line begins in isn't ahead.
float Jam::Line(Vec2 from, Vec2 way) const {
    const bool across = std::abs(way.x) > 0.5f;
    const bool up = (across ? way.x : way.y) > 0;
    const float along = across ? from.x : from.y, beside = across ? from.y : from.x;
    const float* near = across ? (up ? lowX : highX).data() : (up ? lowY : highY).data();
    const float* low = (across ? lowY : lowX).data();
    const float* high = (across ? highY : highX).data();
    const float sign = up ? 1.f : -1.f;
    float nearest = Nowhere;
    for (size_t i = 0, count = carOf.size(); i < count; ++i) {
        const float distance = (near[i] - along) * sign;
        const bool hit = (low[i] < beside) & (beside < high[i]) & (distance >= 0);
        nearest = std::min(nearest, hit ? distance : Nowhere);
    }
    return nearest;
}

float Jam::Room(int number, Way way) const {
    const Car& car = cars[size_t(number)];
    const auto sides = Sides(car);
    const Vec2 ahead = car.ahead * float(way);
    return std::min(Line(sides[0], ahead), Line(sides[1], ahead)) - car.half;
}

bool Jam::Drive(int number, Way way) {
    const float room = Room(number, way);
    const bool leaves = room >= Endless;
    Car& car = cars[size_t(number)];
    if (leaves) car.parked = false;
    Place(number, leaves ? car.middle : car.middle + car.ahead * (room * float(way)));
    return leaves;
}

Jam::Move Jam::FindLeaving() const {
    for (int car = 0; car < int(cars.size()); ++car)
        if (cars[size_t(car)].parked)
            for (Way way : {Forward, Back})
                if (CanLeave(car, way)) return {car, way};
    return {};
}

bool Jam::EmptiesWithoutBumps() const {
    Jam tried = *this;
    size_t left = cars.size();
    for (Move move; left > 0 && (move = tried.FindLeaving()); --left) tried.Drive(move.car, move.way);
    return left == 0;
}

Jam::Move Jam::FindHelpful() {
    for (int car = 0; car < int(cars.size()); ++car)
        if (cars[size_t(car)].parked)
            for (Way way : {Forward, Back})
                if (const Move helper = FindHelper(car, way)) return helper;
    return {};
}

/// The cars on a line, nearest first.
Jam::Lane Jam::LookInto(Vec2 from, Vec2 way) const {
    Lane lane;
    const bool across = std::abs(way.x) > 0.5f;
    std::array<float, MostInLane> distances;
    for (size_t box = 0; box < carOf.size(); ++box) {
        const float low = across ? lowY[box] : lowX[box], high = across ? highY[box] : highX[box];
        const float beside = across ? from.y : from.x;
        if (!(low < beside && beside < high)) continue;
        const float near = across ? (way.x > 0 ? lowX[box] - from.x : from.x - highX[box])
                                  : (way.y > 0 ? lowY[box] - from.y : from.y - highY[box]);
        if (near < 0 || near > Endless) continue;
        const int car = carOf[box];
        // Walls stay, and so do cars that drive along this very lane.
        if (car < 0 || (std::abs(cars[size_t(car)].ahead.x) > 0.5f) == across) {
            lane.shut = true;
            return lane;
        }
        int place = std::min(lane.count, MostInLane - 1);
        if (lane.count == MostInLane && distances[size_t(place)] <= near) continue;
        for (; place > 0 && distances[size_t(place) - 1] > near; --place) {
            distances[size_t(place)] = distances[size_t(place) - 1];
            lane.cars[size_t(place)] = lane.cars[size_t(place) - 1];
        }
        distances[size_t(place)] = near, lane.cars[size_t(place)] = car;
        lane.count = std::min(lane.count + 1, MostInLane);
    }
    return lane;
}

/// Drives those in the lane of a stuck car aside, one after the other, until it is free; all are put back afterwards.
Jam::Move Jam::FindHelper(int stuck, Way way) {
    const Car& car = cars[size_t(stuck)];
    const auto sides = Sides(car);
    const Vec2 ahead = car.ahead * float(way);
    const std::array<Lane, 2> lanes{LookInto(sides[0], ahead), LookInto(sides[1], ahead)};
    if (lanes[0].shut || lanes[1].shut) return {};
    for (const Lane& lane : lanes) {
        for (Way aside : {Forward, Back}) {
            Move found;
            std::array<Vec2, MostInLane> stood;
            int tried = 0;
            for (; tried < lane.count && !found; ++tried) {
                const int blocker = lane.cars[size_t(tried)];
                stood[size_t(tried)] = cars[size_t(blocker)].middle;
                Place(blocker,
                      cars[size_t(blocker)].middle +
                          cars[size_t(blocker)].ahead * (std::min(Room(blocker, aside), Endless) * float(aside)));
                if (CanLeave(stuck, way)) found = {blocker, aside};
            }
            while (tried-- > 0) Place(lane.cars[size_t(tried)], stood[size_t(tried)]);
            if (found) return found;
        }
    }
    return {};
}

}  // namespace Proj_Tavik
