#pragma once
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// Chapters that are open for some days.
class OnlineALevelCtrl : public LockedMode<OnlineALevelCtrl> {
public:
    bool IsOpenModel() const { return false; }
    void UnlockDairlyModel() {}
};

}  // namespace DrombPuzzle
