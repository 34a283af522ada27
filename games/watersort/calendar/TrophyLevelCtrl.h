#pragma once
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// A calendar of levels, with a trophy for each full month.
class TrophyLevelCtrl : public LockedMode<TrophyLevelCtrl> {
public:
    void CheckUnlock() {}
    /// Whether that day's level is done.
    bool IsComData(int /*year*/, int /*month*/, int /*day*/) const { return true; }
    void UpdateCurSelectData() {}
};

}  // namespace DrombPuzzle
