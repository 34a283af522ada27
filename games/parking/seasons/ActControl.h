#pragma once
#include "framework/core/ControlBase.h"

namespace Proj_Tavik {

/// Seasonal activities. There are none yet.
class ActControl : public GameFramework::ControlBase<ActControl> {
public:
    bool isNotHitToFinishLevel = true;  // nothing was hit in this level
    bool CheckPopWarmUI(int /*activity*/) { return false; }
    const struct BLLActivityConfig* GetActConfig(int /*activity*/) const { return nullptr; }
    void SetVChallengeState(int /*activity*/, int /*challenge*/) {}
    int AddCollectItem(int /*activity*/, int /*count*/) { return 0; }
    bool GetRoadTripIsStart() const { return false; }
    bool IsArriveTarget() const { return false; }
    int GetRoadTripID() const { return 10; }  // the last road is done
    int GetRoadTripScore() const { return 0; }
    const struct RoadTripActConfig* GetRoadCollectActConfig(int /*road*/) const { return nullptr; }
    void AddRoadTripScore(int /*score*/) {}
    void GM_UnLockAllChristmasItem() {}
};

}  // namespace Proj_Tavik
