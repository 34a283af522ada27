#pragma once
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {

/// Stands for a mode that isn't built yet: it is locked, and nothing enters it.
template <class T>
class LockedMode : public LevelModelControl<T> {
public:
    bool isInGuiding = false;  // the home screen points at its entry, before anything else
    int GetLevelReportIndex() override { return 0; }
    void EnterModel() override {}
    bool IsAlreadyUnlock() const { return false; }
};

}  // namespace DrombPuzzle
