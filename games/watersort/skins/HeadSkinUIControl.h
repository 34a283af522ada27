#pragma once
#include "framework/core/ControlBase.h"

namespace DrombPuzzle {

/// The page of portraits and their frames. It isn't built yet.
class HeadSkinUIControl : public GameFramework::ControlBase<HeadSkinUIControl> {};

}  // namespace DrombPuzzle
