#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/modes/LevelEvents.h"

namespace DrombPuzzle {

/// Gifts for time spent in the game. There are none yet.
class OnlineRewardControl : public GameFramework::ControlBase<OnlineRewardControl>, public LevelEvents {
public:
    void RefreshOnlineRewarsShow() {}
};

}  // namespace DrombPuzzle
