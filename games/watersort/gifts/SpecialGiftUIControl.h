#pragma once
#include "framework/core/ControlBase.h"

namespace DrombPuzzle {

/// A gift after several lost tries on the newest level. There is none yet.
class SpecialGiftUIControl : public GameFramework::ControlBase<SpecialGiftUIControl> {
public:
    int rePlayTime = 0;
    bool isActiveLevel = false;
};

}  // namespace DrombPuzzle
