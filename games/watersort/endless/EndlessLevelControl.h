#pragma once
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// Both endless modes until they come.
class EndlessLevelControl : public LockedMode<EndlessLevelControl> {
public:
    int GetLevelReportIndex() override { return -1; }
};

}  // namespace DrombPuzzle
