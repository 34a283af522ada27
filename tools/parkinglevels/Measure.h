#pragma once
#include "engine/base/Random.h"
#include "tools/parkinglevels/Grid.h"

namespace ParkingLevels {

using engine::Random;

/// What a board is like for somebody who sees each car that can leave. Always the same for the same board.
struct Measure {
    int free = 0;        // cars that can leave at the start
    int rounds = 0;      // until all are out, when all who can leave do so together
    int stuck = 0;       // cars that only a push sets free
    int backward = 0;    // cars that have to leave backward
    float search = 0;    // cars to look at for each one that is found: the mean ...
    float tightest = 0;  // ... and the hardest moment
    int slits = 0;       // free cells in gaps where no car fits: they look untidy
    int half = 0;        // lanes that are blocked by half, which is hard to see

    static Measure Of(const Grid& board);
};

/// What people in a hurry need for a board: limits are set by them.
struct Haste {
    float looks = 0;  // cars that they look at
    int bumps = 0;    // nine of ten bump no more often

    /// Where there is a bus, until that is out.
    static Haste Of(const Layout& layout, Random& random, int games = 200);
};

/// How many others have to leave before that car can; -1 where only a push helps.
int InTheWay(const Grid& board, int car);

}  // namespace ParkingLevels
