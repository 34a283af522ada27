#pragma once
#include "engine/base/Object.h"
#include "engine/base/Routine.h"
#include "games/watersort/board/SortSearch.h"

namespace DrombPuzzle {

/// Answers, over a few frames, whether a pour is left on a board and which one leads towards a solution.
/// A newer question replaces the older one, which is then never answered.
class SortArithmetic : public Object {
public:
    /// `step` is none where no pour is possible or the board is sorted already. For a board without a solution `found`
    /// is false and `step` a pour that is at least allowed. `depth` is the number of pours on the way.
    using Result = std::function<void(const IStep* step, bool found, int depth)>;

    static constexpr int PoursAFrame = 1000;
    /// Of 180,000 dealt boards none took a quarter of them; a board with lost layers might go on for ever.
    static constexpr int MostPours = 200'000;

    /// Answers at the earliest inside the call. A board with a colour id of 100 or more is never answered, but logged.
    void GetSolution(Tubes tubes, int capacity, Result onResult, bool bottomMoveAllowed);
    void Cancel() { scope.End(); }

private:
    Routine Search(Tubes tubes, int capacity, Result onResult, bool bottomMoveAllowed);
};

}  // namespace DrombPuzzle
