#pragma once
#include "framework/core/ControlBase.h"

namespace Proj_Tavik {

/// Roads to other places. None can be entered yet.
class TravelControl : public GameFramework::ControlBase<TravelControl> {
public:
    /// Null, with an error line, for an unknown one.
    const struct TravelLevelConfig* GetTravelConfig(int id) const;
    bool IsShowRP() const { return false; }
    void GM_SetTravelLevelId(int /*id*/) {}
    void UnLockAllPostcard() {}
};

}  // namespace Proj_Tavik
