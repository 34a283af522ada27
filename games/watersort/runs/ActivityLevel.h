#pragma once
#include "framework/data/SavedRecord.h"
#include "games/watersort/home/HomeTypes.h"
#include "games/watersort/services/GameReports.h"

namespace DrombPuzzle {

/// What all events save.
struct ActivityLevelDataBase {
    int startLevelIndex = 0, endLevelIndex = 0;
    bool isInActivity = false;
    FIELDS(startLevelIndex, endLevelIndex, isInActivity)
};

/// An event that runs over some of the normal levels: a race, a treasure, a gift, a championship. Each is a class of
/// its own, which `ActivityLevelFactory` makes.
///
/// It runs from the moment in which the player takes part until he has got what he won: whoever is cut off in between
/// is told again.
class ActivityLevel : public Object {
public:
    bool isOpenAcitivityFunc;  // this process has it; else nothing here does anything

    virtual ActivityLevelDataBase& Data() = 0;
    bool IsInActivity() { return isOpenAcitivityFunc && Data().isInActivity; }
    virtual bool IsAlreadyUnlock() { return false; }
    virtual void CheckUnlock() {}
    /// Takes over what an earlier release has saved.
    virtual void UpdateOldData() {}

    // --- from its first level to its last ---
    virtual void StartActivity();
    /// Compares the player's level with its own: ready, running or left behind.
    virtual void CheckStartActivityLevel();
    /// Finds the next levels.
    virtual void ScheduleNextActivity() {}
    virtual void OnStartActivityLevel() {}
    /// After a won level.
    virtual void CheckEndActivityLevel();
    virtual void OnActivityReady() {}
    virtual void EndActivity(bool /*scheduleNext*/) {}
    virtual void UpdateActivityProgress() {}
    /// Whether the level that is played may be one of its own.
    bool CheckActivityLevel();
    /// Whether the level that starts now is one of its own.
    bool StartActivityLevel();
    /// Each second, while it is open.
    virtual void OnSecond() {}

    // --- what the home screen shows ---
    virtual int CurTimeCount() { return 0; }  // seconds left
    virtual bool IsCanOpenBox() { return false; }

    void ReportActivityReward(int value = -1);

protected:
    ActivityLevel(ActivityLevelType type, bool isOpen) : isOpenAcitivityFunc(isOpen), activityLevelType(type) {}
    /// Queues a window for the home screen. Not while one of these is open: the player is just being told.
    static void Announce(PopUIType popup, std::initializer_list<const char*> told);
    /// The newest level of the player.
    static int ReachedLevel();
    /// Events keep clear of each other: a level that is named here is passed over by the next `SkipReservedLevels`.
    void AddReservedLevel(int level);
    /// Levels at or beside the first and the last one of another event, where that is open.
    void AddReservedEvent(ActivityLevel& other, int besideStart, int besideEnd);
    void AddReservedDiamondLevels(int offset);
    int SkipReservedLevels(int level);

    const ActivityLevelType activityLevelType;

private:
    std::vector<int> tempList;  // reserved, as a rule ascending
};

/// One whose record a data manager keeps.
template <class Base, class Manager>
class SavedActivityLevel : public Base {
public:
    decltype(Manager::data)& Data() override { return *manager; }

protected:
    SavedActivityLevel(ActivityLevelType type, bool isOpen) : Base(type, isOpen) { manager.Find(); }
    GameFramework::SavedRecord<Manager> manager;
};

}  // namespace DrombPuzzle
