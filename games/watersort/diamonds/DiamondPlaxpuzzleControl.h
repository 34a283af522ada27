#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/modes/LevelEvents.h"

namespace DrombPuzzle {

/// Pictures that diamonds uncover. There are none yet.
class DiamondPlaxpuzzleControl : public GameFramework::ControlBase<DiamondPlaxpuzzleControl>, public LevelEvents {};

}  // namespace DrombPuzzle
