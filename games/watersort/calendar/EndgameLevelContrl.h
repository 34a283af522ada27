#pragma once
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// Boards that are nearly done, with one way out.
class EndgameLevelContrl : public LockedMode<EndgameLevelContrl> {
public:
    bool noWayIsShow = false;
    int CurSelectLevelIndex() const { return 1; }
    void CheckAlreadyUnlockLv() {}
};

}  // namespace DrombPuzzle
