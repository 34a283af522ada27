#pragma once
#include "games/watersort/festivals/SpcialLvFlyWeightCtrl.h"

namespace DrombPuzzle {

class NewYearLevelControl : public SpcialLvFlyWeightCtrl<NewYearLevelControl> {};

}  // namespace DrombPuzzle
