#pragma once
#include "games/watersort/controllers/bases/LevelModelControl.h"
#include "games/watersort/modes/EndlessLevelFactory.h"
#include "games/watersort/modes/LipstickLevelControl.h"
#include "games/watersort/modes/NormalLevelControl.h"

// The modes that aren't built yet. They are locked, and nothing enters them.

namespace DrombPuzzle {

template <class T>
class LockedMode : public LevelModelControl<T> {
public:
    bool isInGuiding = false;  // the home screen points at its entry, before anything else
    int GetLevelReportIndex() override { return 0; }
    void EnterModel() override {}
    bool IsAlreadyUnlock() const { return false; }
    void CheckModelUnlock() {}
    void ComOneLevel() {}
};

/// Both endless modes until they come.
class EndlessLevelControl : public LockedMode<EndlessLevelControl> {
public:
    int GetLevelReportIndex() override { return -1; }
};

class DairlyLevelControl : public LockedMode<DairlyLevelControl> {};
class OnlineALevelCtrl : public LockedMode<OnlineALevelCtrl> {
public:
    bool IsOpenModel() const { return false; }
    void UnlockDairlyModel() {}
};
class EveryChallLevelCrtl : public LockedMode<EveryChallLevelCrtl> {};
class PlaxpuzzleLevelControl : public LockedMode<PlaxpuzzleLevelControl> {
public:
    void CheckDrombPuzzleUnlock() {}
};

template <class T>
class LockedFestival : public LockedMode<T> {
public:
    std::string GetLevelName() const { return {}; }
};
class NewYearLevelControl : public LockedFestival<NewYearLevelControl> {};
class ValentineLevelControl : public LockedFestival<ValentineLevelControl> {};

class TrophyLevelCtrl : public LockedMode<TrophyLevelCtrl> {
public:
    void CheckUnlock() {}
    /// Whether that day's level is done.
    bool IsComData(int /*year*/, int /*month*/, int /*day*/) const { return true; }
    void UpdateCurSelectData() {}
};

class EndgameLevelContrl : public LockedMode<EndgameLevelContrl> {
public:
    bool noWayIsShow = false;
    int CurSelectLevelIndex() const { return 1; }
    void CheckAlreadyUnlockLv() {}
};

class StickLevelControl : public LockedMode<StickLevelControl> {
public:
    bool IsComGuide() const { return false; }
    void SetIsComGuide(bool) {}
    int CurSelectLevelIndex() const { return 1; }
};

}  // namespace DrombPuzzle
