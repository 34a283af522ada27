#pragma once
#include "framework/core/ControlBase.h"

namespace DrombPuzzle {

/// Pictures that diamonds uncover. There are none yet.
class DiamondPlaxpuzzleControl : public GameFramework::ControlBase<DiamondPlaxpuzzleControl> {
public:
    void CheckPlaxpuzzleUnlock() {}
};

}  // namespace DrombPuzzle
