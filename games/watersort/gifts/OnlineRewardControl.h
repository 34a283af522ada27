#pragma once
#include "framework/core/ControlBase.h"

namespace DrombPuzzle {

/// Gifts for time spent in the game. There are none yet.
class OnlineRewardControl : public GameFramework::ControlBase<OnlineRewardControl> {
public:
    void CheckIsUnlock() {}
    void RefreshOnlineRewarsShow() {}
};

}  // namespace DrombPuzzle
