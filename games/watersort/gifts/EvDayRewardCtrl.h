#pragma once
#include "framework/core/ControlBase.h"

namespace DrombPuzzle {

/// The daily reward as cards. It is never due yet.
class EvDayRewardCtrl : public GameFramework::ControlBase<EvDayRewardCtrl> {
public:
    void CheckOpenEvDayRewardUI() {}
};

}  // namespace DrombPuzzle
