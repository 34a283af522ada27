#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/modes/LevelEvents.h"

namespace DrombPuzzle {

/// A gift after several lost tries on the newest level. There is none yet.
class SpecialGiftUIControl : public GameFramework::ControlBase<SpecialGiftUIControl>, public LevelEvents {
public:
    int rePlayTime = 0;
    bool isActiveLevel = false;
    void OnNewLevel() override {
        rePlayTime = 0;
        isActiveLevel = false;
    }
};

}  // namespace DrombPuzzle
