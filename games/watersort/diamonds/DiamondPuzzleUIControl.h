#pragma once
#include "framework/core/ControlBase.h"

namespace DrombPuzzle {

/// The screen on which diamonds uncover pictures. It isn't there yet.
class DiamondPuzzleUIControl : public GameFramework::ControlBase<DiamondPuzzleUIControl> {
public:
    int curSPBlockItemIndex = 0;  // the piece that comes next
};

}  // namespace DrombPuzzle
