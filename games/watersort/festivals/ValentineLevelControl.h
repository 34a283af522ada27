#pragma once
#include "games/watersort/festivals/SpcialLvFlyWeightCtrl.h"

namespace DrombPuzzle {

class ValentineLevelControl : public SpcialLvFlyWeightCtrl<ValentineLevelControl> {};

}  // namespace DrombPuzzle
