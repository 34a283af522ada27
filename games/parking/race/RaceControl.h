#pragma once
#include "framework/core/ControlBase.h"

namespace Proj_Tavik {

/// Races against other players. There are none yet.
class RaceControl : public GameFramework::ControlBase<RaceControl> {
public:
    enum class State : int { Wait, Racing, Success, Fail };
    State RaceState = State::Wait;
    bool HasPopRaceUIToday = false;
    int TodayPassLevel = 0;
    bool RefreshLevelCounter() { return false; }
    bool CheckPopRaceUI() { return false; }
    void GMSetRaceFailure() {}
};

}  // namespace Proj_Tavik
