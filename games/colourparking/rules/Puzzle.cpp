/*
 * Plays a board as bare state and searches for taps that win it. Tap moves a car from the standing
 * set into a spot and Board lets the line fill the spots; Win takes turns with both, depth first,
 * and asks DrivingOrder for the order within a plan. Each branch works on its own copy of the
 * position, while taps, left and lost are shared by the whole search.
 */
#include "games/colourparking/rules/Puzzle.h"

#include <algorithm>

namespace Proj_Pelk::Rules {

void Position::Tap(const Puzzle& puzzle, int car) {
    const PuzzleCar& tapped = puzzle.cars[static_cast<size_t>(car)];
    // Checks neither the way nor the room: Win counts the spots beforehand, and DrivingOrder puts
    // blockers first.
    standing &= ~Only(car);
    spots[static_cast<size_t>(parked++)] = {static_cast<int8_t>(car), static_cast<int8_t>(tapped.colour),
                                            static_cast<int8_t>(tapped.seats)};
}

void Position::Board(const Line& line, int until) {
    const int end = std::min(static_cast<int>(line.size()), until);
    for (; boarded < end; ++boarded) {
        const auto last = spots.begin() + parked;
        // Tap appends, so the first match is the oldest arrival.
        const auto car = std::find_if(
            spots.begin(), last, [&](const Parked& each) { return each.colour == line[static_cast<size_t>(boarded)]; });
        if (car == last) return;
        if (--car->free > 0) continue;
        // Closing the gap keeps the order of arrival: A B C without B becomes A C.
        std::copy(car + 1, last, car);
        --parked;
    }
}

std::vector<int> DrivingOrder(const Puzzle& puzzle, CarSet cars) {
    std::vector<int> order;
    while (cars) {
        CarSet each = cars;
        int next = TakeFirst(each);
        while (puzzle.cars[static_cast<size_t>(next)].before & cars) {
            // All that remain are blocked by one another, so no order exists.
            if (!each) return {};
            next = TakeFirst(each);
        }
        order.push_back(next);
        cars &= ~Only(next);
    }
    return order;
}

uint64_t Solver::KeyOf(const Position& position) {
    // `boarded` can stay out of the key: it equals the seats of all cars tapped so far minus the
    // seats still free.
    uint64_t key = position.standing * 0x9E3779B97F4A7C15ull;
    for (int i = 0; i < position.parked; ++i) {
        const Parked& spot = position.spots[static_cast<size_t>(i)];
        key = (key ^ (uint64_t(spot.colour) << 8 | uint64_t(spot.free))) * 0xD6E8FEB86659FD93ull;
        key ^= key >> 29;
    }
    return key;
}

bool Solver::Win(Position position) {
    position.Board(line);
    if (!position.standing) return true;
    if (left <= 0 || position.boarded >= static_cast<int>(line.size())) return false;
    --left;
    const uint64_t key = KeyOf(position);
    if (lost.contains(key)) return false;

    struct Plan {
        int cost, car;
    };
    std::array<Plan, MostCars> plans;
    size_t count = 0;
    const int colour = line[static_cast<size_t>(position.boarded)];
    for (CarSet each = position.standing; each;) {
        const int car = TakeFirst(each);
        const PuzzleCar& wanted = puzzle.cars[static_cast<size_t>(car)];
        CarSet way = wanted.before & position.standing;
        const int needed = std::popcount(way) + 1;
        // Nobody boards during a plan, so its cars all need spots at once: with 3 of 5 taken, a
        // car behind two others needs 3 and is passed over.
        if (wanted.colour != colour || position.parked + needed > puzzle.spots) continue;
        bool another = false;  // of that colour stands before it: that one will do
        while (way) another |= puzzle.cars[static_cast<size_t>(TakeFirst(way))].colour == colour;
        // Fewer cars go first, then fewer seats: one car with 10 seats costs 26, two with 4 cost
        // 36.
        if (!another) plans[count++] = {needed * 16 + wanted.seats, car};
    }
    std::sort(plans.begin(), plans.begin() + static_cast<ptrdiff_t>(count),
              [](const Plan& a, const Plan& b) { return a.cost < b.cost; });
    for (size_t i = 0; i < count; ++i) {
        Position next = position;
        const size_t before = taps.size();
        const CarSet way = puzzle.cars[static_cast<size_t>(plans[i].car)].before & position.standing;
        for (const int car : DrivingOrder(puzzle, way | Only(plans[i].car))) {
            next.Tap(puzzle, car);
            taps.push_back(car);
        }
        if (Win(next)) return true;
        // Drops the failed plan's taps; after a win they stay as the answer.
        taps.resize(before);
    }
    lost.insert(key);
    return false;
}

}  // namespace Proj_Pelk::Rules
