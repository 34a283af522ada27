#pragma once
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// Levels with sticks in place of tubes.
class StickLevelControl : public LockedMode<StickLevelControl> {
public:
    bool IsComGuide() const { return false; }
    void SetIsComGuide(bool) {}
    int CurSelectLevelIndex() const { return 1; }

    bool HasSticks() const override { return true; }
    bool LeadsBack() const override { return true; }
    bool ShowsRanks() const override { return false; }

protected:
    bool StaysInMode() const override { return true; }
};

}  // namespace DrombPuzzle
