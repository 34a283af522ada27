#include "tools/colourparkinglevels/Players.h"

#include <algorithm>

#include "games/colourparking/rules/LineRules.h"

namespace ColourLevels {

Line Level::MakeLine(Dice& dice) const {
    Line line;
    for (const PuzzleCar& car : cars)
        line.insert(line.end(), static_cast<size_t>(car.seats), static_cast<uint8_t>(car.colour));
    ShuffleWithClumps(line, mixing, dice);
    return line;
}

namespace {

const PuzzleCar& CarOf(const Level& level, int car) { return level.cars[static_cast<size_t>(car)]; }

/// -1 while the car is grey.
int ColourSeen(const Level& level, const Position& position, int car) {
    return CarOf(level, car).hidden && (CarOf(level, car).before & position.standing) ? -1 : CarOf(level, car).colour;
}

/// The open car whose colour comes first in the line.
int SoonestOpen(const Level& level, const Line& line, const Position& position, Dice& dice) {
    std::vector<int> open;
    for (CarSet each = position.standing; each;)
        if (const int car = TakeFirst(each); position.IsClear(level, car)) open.push_back(car);
    dice.Shuffle(open);
    const int seen = std::min(static_cast<int>(line.size()), position.boarded + level.seen);
    int best = 1 << 30, chosen = -1;
    for (const int car : open) {
        int at = position.boarded;
        while (at < seen && line[static_cast<size_t>(at)] != CarOf(level, car).colour) ++at;
        for (int i = 0; i < position.parked; ++i)
            if (position.spots[static_cast<size_t>(i)].colour == CarOf(level, car).colour)
                at += 8;  // one is there already
        if (at < best) best = at, chosen = car;
    }
    return chosen;
}

/// How good a position looks, so many plans ahead. Grey cars are dead weight.
float Outlook(const Level& level, const Line& line, const Position& from, int seen, int plans, int* firstTap) {
    Position position = from;
    position.Board(line, seen);
    int seated = 0;
    for (int i = 0; i < position.parked; ++i) {
        const Parked& spot = position.spots[static_cast<size_t>(i)];
        seated += CarOf(level, spot.car).seats - spot.free;
    }
    const float value = static_cast<float>(position.boarded) * 0.25f +
                        static_cast<float>(level.spots - position.parked) * 6 + static_cast<float>(seated) * 0.3f;
    if (!position.standing || position.boarded >= std::min(seen, static_cast<int>(line.size()))) return value + 40;
    if (plans == 0) return value;
    float best = -1000 + static_cast<float>(position.boarded);
    for (CarSet each = position.standing; each;) {
        const int car = TakeFirst(each);
        if (ColourSeen(level, position, car) != line[static_cast<size_t>(position.boarded)]) continue;
        const CarSet way = CarOf(level, car).before & position.standing;
        if (position.parked + std::popcount(way) + 1 > level.spots) continue;
        Position next = position;
        int first = -1;
        for (const int leaving : DrivingOrder(level, way | Only(car))) {
            if (first < 0) first = leaving;
            const bool grey = ColourSeen(level, position, leaving) < 0;
            next.Tap(level, leaving);
            if (grey) next.spots[static_cast<size_t>(next.parked - 1)].colour = 127;
        }
        const float after = Outlook(level, line, next, seen, plans - 1, nullptr);
        if (after <= best) continue;
        best = after;
        if (firstTap) *firstTap = first;
    }
    return best;
}

}  // namespace

int CarefulTap(const Level& level, const Line& line, const Position& position) {
    int tap = -1;
    Outlook(level, line, position, std::min(static_cast<int>(line.size()), position.boarded + level.seen), 2, &tap);
    return tap;
}

bool OrdinaryWins(const Level& level, const Line& line, Dice& dice, float* gotAway) {
    Position position;
    position.standing = level.All();
    while (true) {
        position.Board(line);
        if (!position.standing || position.parked >= level.spots) break;
        int tap = -1;
        float least = 99;
        for (CarSet each = position.standing; each;) {
            const int car = TakeFirst(each);
            if (ColourSeen(level, position, car) != line[static_cast<size_t>(position.boarded)]) continue;
            const CarSet way = CarOf(level, car).before & position.standing;
            const float cost = static_cast<float>(std::popcount(way)) + dice.Part() * 0.9f;
            if (position.parked + std::popcount(way) + 1 <= level.spots && cost < least)
                least = cost, tap = DrivingOrder(level, way | Only(car))[0];
        }
        if (tap < 0) tap = SoonestOpen(level, line, position, dice);
        position.Tap(level, tap);
    }
    if (gotAway)
        *gotAway = position.standing ? static_cast<float>(position.boarded) / static_cast<float>(line.size()) : 1;
    return !position.standing;
}

bool AlwaysWon(const Level& level, int tries) {
    Position start;
    start.standing = level.All();
    for (int k = 0; k < tries; ++k) {
        Dice dice(static_cast<uint64_t>(k) * 7919 + 1);
        if (const Line line = level.MakeLine(dice); !Solver(level, line).Win(start)) return false;
    }
    return true;
}

Measure Measure::Of(const Level& level, int tries, uint64_t seed) {
    Measure sum;
    int taps = 0;
    for (int k = 0; k < tries; ++k) {
        Dice dice(seed * 1000003 + static_cast<uint64_t>(k));
        const Line line = level.MakeLine(dice);
        float away = 0;
        sum.ordinary += OrdinaryWins(level, line, dice, &away);
        sum.gotAway += away;
        // One careful game, watched
        Position position;
        position.standing = level.All();
        int dig = 0, calm = 0, lull = 0;
        bool wasClose = false, won = false;
        while (true) {
            position.Board(line);
            const int free = level.spots - position.parked;
            calm = position.parked ? 0 : calm + 1;
            lull = std::max(lull, calm);
            sum.idle += !position.parked;
            wasClose |= free <= 1;
            if (free >= 3 && std::exchange(wasClose, false)) ++sum.close;
            won = !position.standing;
            if (won || free < 1) break;
            int nearest = 99;
            for (CarSet each = position.standing; each;) {
                const int car = TakeFirst(each);
                if (CarOf(level, car).colour == line[static_cast<size_t>(position.boarded)])
                    nearest = std::min(nearest, std::popcount(CarOf(level, car).before & position.standing));
            }
            ++taps;
            sum.plain += nearest == 0;
            dig = std::max(dig, nearest);
            int tap = CarefulTap(level, line, position);
            if (tap < 0) tap = SoonestOpen(level, line, position, dice);
            position.Tap(level, tap);
        }
        sum.careful += won;
        sum.dig += static_cast<float>(dig);
        sum.lull += static_cast<float>(lull);
        Position start;
        start.standing = level.All();
        sum.solvable += won || Solver(level, line, 3000).Win(start);
    }
    const auto count = static_cast<float>(tries);
    for (float* each : {&sum.solvable, &sum.careful, &sum.ordinary, &sum.gotAway, &sum.dig, &sum.close, &sum.lull})
        *each /= count;
    for (float* each : {&sum.plain, &sum.idle}) *each /= static_cast<float>(std::max(taps, 1));
    return sum;
}

}  // namespace ColourLevels
