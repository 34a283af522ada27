#pragma once
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// A level for each day.
class DairlyLevelControl : public LockedMode<DairlyLevelControl> {
public:
    void OnNewLevel() override;
};

}  // namespace DrombPuzzle
