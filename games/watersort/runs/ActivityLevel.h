#pragma once
#include "engine/base/Base.h"

namespace DrombPuzzle {

/// What all events save.
struct ActivityLevelDataBase {
    int startLevelIndex = 0, endLevelIndex = 0;
    bool isInActivity = false;
    FIELDS(startLevelIndex, endLevelIndex, isInActivity)
};

/// An event that runs over some of the normal levels: a race, a treasure, a gift, a championship. Each is a class of
/// its own, which `ActivityLevelFactory` makes. None is built yet.
class ActivityLevel : public Object {
public:
    bool isOpenAcitivityFunc = false;  // this process has it; else nothing here does anything
    bool isStopTimeCount = false;      // its time stands still

    virtual ActivityLevelDataBase& Data() { return spare; }
    bool IsInActivity() { return isOpenAcitivityFunc && Data().isInActivity; }
    virtual bool IsAlreadyUnlock() { return false; }
    virtual void CheckUnlock() {}
    /// Takes over what an earlier release has saved.
    virtual void UpdateOldData() {}

    // --- from its first level to its last ---
    virtual void StartActivity() {}
    /// Compares the player's level with its own: ready, running or left behind.
    virtual void CheckStartActivityLevel() {}
    virtual void ScheduleNextActivity() {}
    virtual void OnStartActivityLevel() {}
    /// After a won level.
    virtual void CheckEndActivityLevel() {}
    virtual void OnActivityReady() {}
    virtual void EndActivity(bool /*scheduleNext*/) {}
    virtual void Disable() {}
    virtual void UpdateActivityProgress() {}
    virtual bool CheckActivityLevel() { return false; }
    /// Whether the level that starts now is one of its own.
    bool StartActivityLevel() {
        if (!IsInActivity() || !CheckActivityLevel()) return false;
        OnStartActivityLevel();
        return true;
    }

    // --- what the home screen shows ---
    virtual int CurTimeCount() { return 0; }  // seconds left
    virtual bool IsCanOpenBox() { return false; }

private:
    ActivityLevelDataBase spare;
};

}  // namespace DrombPuzzle
