#pragma once
#include "framework/core/ControlBase.h"

namespace Proj_Tavik {

/// The player among others. Nothing is kept yet.
class RankControl : public GameFramework::ControlBase<RankControl> {
public:
    void SetDailyPassNum(int /*level*/) {}
    void AddChallengePassNum(int /*count*/) {}
    void AddDailyPassNum(int /*count*/) {}
};

}  // namespace Proj_Tavik
