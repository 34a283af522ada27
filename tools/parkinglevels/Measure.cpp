/*
 * Rates boards by playing them out on copies of a Grid. Measure::Of does so twice, once in rounds
 * where all who can leave go together and once car by car, and then counts what looks untidy or
 * misleading at the start. Haste::Of plays many games with people who overlook things and bump.
 * InTheWay finds which cars one particular car waits for.
 */
#include "tools/parkinglevels/Measure.h"

#include <algorithm>

namespace ParkingLevels {

namespace {

/// Whether what ends a drive covers only one of the lane's two rows.
bool HalfCovered(const Grid& board, int car, const Grid::Drive& drive) {
    if (drive.out || drive.hit < 0) return false;
    // The overlap of both cars, measured across the lane. With one car in rows 4 and 5 and the
    // other in rows 5 and 6, low is 5 and high is 6: one row, so half.
    const Car &one = board.At(car), &other = board.At(drive.hit);
    const int low = one.across ? std::max(one.y, other.y) : std::max(one.x, other.x);
    const int high =
        one.across ? std::min(one.y + 2, other.y + other.Deep()) : std::min(one.x + 2, other.x + other.Wide());
    return high - low < 2;
}

// A free cell counts when none of the four squares of 2 x 2 cells around it is all free. Beyond
// the edge nothing is empty, so a free strip one cell wide along the border counts too.
int Slits(const Grid& board) {
    int slits = 0;
    for (int y = 0; y < board.height; ++y)
        for (int x = 0; x < board.width; ++x) {
            if (!board.Empty(x, y)) continue;
            bool wide = false;
            for (int dx : {-1, 1})
                for (int dy : {-1, 1})
                    wide |= board.Empty(x + dx, y) && board.Empty(x, y + dy) && board.Empty(x + dx, y + dy);
            slits += !wide;
        }
    return slits;
}

}  // namespace

Measure Measure::Of(const Grid& start) {
    Measure measure;
    std::array<int, Grid::MostCars> go;
    Grid board = start;
    while (board.Left()) {
        int count = 0;
        for (int car = 0; car < board.Count(); ++car) {
            if (!board.Stands(car)) continue;
            const bool ahead = board.Look(car, Forward).out, back = !ahead && board.Look(car, Back).out;
            if (ahead || back) go[size_t(count++)] = car;
            measure.backward += back;
        }
        if (measure.rounds == 0) measure.free = count;
        if (count == 0) break;
        ++measure.rounds;
        // Removed only after all have been looked at: a car that is set free in this round belongs
        // to the next one.
        for (int i = 0; i < count; ++i) board.Remove(go[size_t(i)]);
    }
    measure.stuck = board.Left();

    board = start;
    // A fixed seed, so that the same board gets the same numbers each time.
    Random random(7);
    float sum = 0;
    int found = 0;
    while (board.Left()) {
        int count = 0;
        for (int car = 0; car < board.Count(); ++car)
            if (board.CanLeave(car)) go[size_t(count++)] = car;
        if (count == 0) break;
        // The mean number of draws, without putting back, until one of `count` cars turns up: with
        // 12 left of which 3 can leave, 13 / 4 = 3.25.
        const float looks = float(board.Left() + 1) / float(count + 1);
        sum += looks, ++found;
        measure.tightest = std::max(measure.tightest, looks);
        board.Remove(go[size_t(random.Next() % uint64_t(count))]);
    }
    measure.search = found ? sum / float(found) : 0;
    measure.slits = Slits(start);
    for (int car = 0; car < start.Count(); ++car)
        for (Way way : {Forward, Back}) measure.half += HalfCovered(start, car, start.Look(car, way));
    return measure;
}

/// They look at one car after another, the way it faces first. What stands within three cells they see; what stands
/// farther off they overlook one time in three, and two times in three where it covers the lane by half.
Haste Haste::Of(const Layout& layout, Random& random, int games) {
    Haste haste;
    std::vector<int> bumps;
    for (int game = 0; game < games; ++game) {
        Grid board(layout);
        int bumped = 0, looks = 0, idle = 0;
        const auto goesOn = [&] { return layout.bus < 0 ? board.Left() > 0 : board.Stands(layout.bus); };
        // The cap ends games on boards that bumping doesn't solve.
        while (goesOn() && looks < 5000) {
            int car = random.Range(0, board.Count() - 1);
            while (!board.Stands(car)) car = (car + 1) % board.Count();
            ++looks;
            for (Way way : {Forward, Back}) {
                const Grid::Drive drive = board.Look(car, way);
                const bool overlooked =
                    !drive.out && drive.cells >= 3 && random.Chance(HalfCovered(board, car, drive) ? 0.67f : 0.33f);
                // `idle` counts directions rather than cars and starts again after any move: with
                // 5 cars left, more than 15 fruitless looks along a lane come before a push.
                const bool pushes =
                    !drive.out && drive.cells > 0 && idle > 3 * board.Left();  // has found nothing for long
                if (drive.out || overlooked || pushes) {
                    bumped += !drive.out;
                    board.Play({car, way});
                    idle = 0;
                    break;
                }
                ++idle;
            }
        }
        haste.looks += float(looks) / float(games);
        bumps.push_back(bumped);
    }
    std::sort(bumps.begin(), bumps.end());
    // With 200 games this is entry 180 of the sorted list. There has to be at least one game.
    haste.bumps = bumps[bumps.size() * 9 / 10];
    return haste;
}

// First sends away whoever can leave, lowest number first, until the car's lane is open; then
// strikes out those who weren't needed. 0 when it can leave at once.
int InTheWay(const Grid& board, int car) {
    std::vector<int> order;
    Grid grid = board;
    while (!grid.CanLeave(car)) {
        int next = 0;
        while (next < grid.Count() && (next == car || !grid.Stands(next) || !grid.CanLeave(next))) ++next;
        if (next == grid.Count()) return -1;
        grid.Remove(next), order.push_back(next);
    }
    const auto frees = [&](const std::vector<int>& cars) {
        Grid left = board;
        for (int each : cars) {
            if (!left.CanLeave(each)) return false;
            left.Remove(each);
        }
        return left.CanLeave(car);
    };
    // From the last to the first, since a later car may have got out only thanks to an earlier
    // one. Striking out entry i also leaves the places before it as they were.
    for (size_t i = order.size(); i-- > 0;) {
        std::vector<int> fewer = order;
        fewer.erase(fewer.begin() + ptrdiff_t(i));
        if (frees(fewer)) order.swap(fewer);
    }
    return int(order.size());
}

}  // namespace ParkingLevels
