#pragma once
#include "framework/core/ControlBase.h"

namespace Proj_Sarn {

/// The world ranking against computer players.
class RankControl : public GameFramework::ControlBase<RankControl> {
public:
    /// A new day may have moved the player down; answers whether it did.
    bool CheckOpenEvDayRankRefreshUI() { return false; }
    void AddPlayerScore(int /*points*/) {}
};

}  // namespace Proj_Sarn
