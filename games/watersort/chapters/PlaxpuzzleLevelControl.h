#pragma once
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// Chapters whose levels uncover a picture.
class PlaxpuzzleLevelControl : public LockedMode<PlaxpuzzleLevelControl> {
public:
    void CheckDrombPuzzleUnlock() {}
};

}  // namespace DrombPuzzle
