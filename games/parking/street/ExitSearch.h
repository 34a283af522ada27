#pragma once
#include "games/parking/rules/Jam.h"

namespace Proj_Tavik {

class GameManager;
class PlayerControl;

/// Which car to drive now. Looks at the board as it stands and allocates nothing once it has looked before.
class ExitSearch {
public:
    struct Found {
        PlayerControl* car = nullptr;
        int direction = 1;  // as it is swiped
        explicit operator bool() const { return car != nullptr; }
        Vec3 Way() const;
    };
    /// A car that can leave; else one that makes room for another; else none.
    Found Find(const GameManager& game);
    /// See `Jam::EmptiesWithoutBumps`.
    bool EmptiesWithoutBumps(const GameManager& game) {
        Look(game);
        return jam.EmptiesWithoutBumps();
    }

private:
    void Look(const GameManager& game);
    Jam jam;
    std::vector<PlayerControl*> cars;  // those that stand, as the jam numbers them
};

}  // namespace Proj_Tavik
