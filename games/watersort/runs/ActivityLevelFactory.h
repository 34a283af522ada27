#pragma once
#include "framework/core/SingleClass.h"

namespace DrombPuzzle {

/// An event that runs over some of the normal levels: a race, a treasure, a gift, a championship. None is built yet.
class ActivityLevel : public Object {
public:
    bool isOpenAcitivityFunc = false, isInActivity = false;
    bool isStopTimeCount = false;  // the event's time stands still
    int startLevelIndex = 0, endLevelIndex = 0;
    bool IsInActivity() const { return isInActivity; }
    bool IsAlreadyUnlock() const { return false; }
    bool CheckStartActivityLevel() { return false; }
    void CheckIsUnlock() {}
    void CheckUnlock() {}
    void CheckEndActivityLevel() {}
    bool IsCanOpenBox() const { return false; }
    int CurTimeCount() const { return 0; }
    /// Takes over what an earlier release has saved.
    void UpdateOldData() {}
};

class ActivityLevelFactory : public GameFramework::SingleClass<ActivityLevelFactory> {
public:
    ActivityLevel raceLevelCtrl, treasureLevelCtrl, giftLevelCtrl, nTreasureLevelCtrl, chanpionshipTCtrl;

    /// At the start of a normal level; reports plain play while no event runs.
    void StartActivityLevel();
    void CheckEndActivityLevel() {}
    void SingleClassToNull() {}
};

}  // namespace DrombPuzzle
