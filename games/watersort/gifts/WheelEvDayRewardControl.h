#pragma once
#include "framework/core/ControlBase.h"

namespace DrombPuzzle {

/// The daily reward as a wheel. It is never due yet.
class WheelEvDayRewardControl : public GameFramework::ControlBase<WheelEvDayRewardControl> {
public:
    void CheckOpenWheelEvDayRewardUI() {}
};

}  // namespace DrombPuzzle
