#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/services/OnlineValues.h"

namespace DrombPuzzle {

enum class ActivityLevelType : int {
    RaceLevel, TreasureBoxLevel, GiftLevel, NewYearActivity, ValentineActivity, ArchiActivity, ChampionshipLevel,
    NTreasureBoxLevel, SpecialGift, DeadReplay, H5GameGuidance, EnterH5GameByGuide, EnterH5Game, OnlineTimeActivity,
};

/// When ads show, and what is reported. Ads and reports don't work yet: only the pause of a level does.
class AdControl : public GameFramework::ControlBase<AdControl> {
public:
    float lastSpT = -1;  // seconds since the last timed ad; below 0: there was none yet
    ADOnlineConfigData aDOnlineConfigData;
    JyvGamingInsertControlData jyvGamingInsertControlData;
    bool haveShowJyvGamingInsertControlData = false;  // the offer was made on this level

    int CulLevelNumStart() const { return levelsStarted; }
    void SetCulLevelNumStart(int levels) { levelsStarted = levels; }

    void ShowInsertAD(bool /*isRestart*/, bool /*skipSettle*/) {}
    void ShowCupComInsertADByTime() {}
    void ShowJyvTimingInsertControlInsertAD() {}
    void CheckShowJyvGamingInsertControlInsertAD() {}
    void ShowJyvGamingInsertControlInsertAD() {}
    void ShowJyvEndlessInsertInsertAD() {}
    void ShowBanner() {}
    void HideBanner() {}
    /// True when the rating prompt has been shown.
    bool ShowEvaluate() { return false; }

    void ReportStartLeve(bool /*restart*/ = false) {}
    void ReportLevelSucceed() {}
    void ReportLevelFail() {}
    void ReportLevelRelive() {}
    /// Pauses the game while something lies over the level.
    void ReportLevelPause();
    void ReportLevelContinue(bool resumeSound);
    void ReportGameQuit() { ReportLevelContinue(false); }

    void ReportActivityUnlock(ActivityLevelType) {}
    void ReportActivityWarmUp(ActivityLevelType) {}
    void ReportAcitivityEnter(ActivityLevelType) {}
    void ReportActivityStart(ActivityLevelType, int, int) {}
    void ReportActivityReset(ActivityLevelType, int, int) {}
    void ReportActivitySuc(ActivityLevelType) {}
    void ReportActivityCom(ActivityLevelType) {}
    void ReportActivityFail(ActivityLevelType) {}
    void ReportActivityReward(ActivityLevelType, int) {}
    void ReportItemGet(int /*itemType*/, int /*amount*/, int /*balance*/) {}
    void ReportItemCost(int /*itemType*/, int /*amount*/, int /*balance*/) {}

private:
    int levelsStarted = 0;
};

}  // namespace DrombPuzzle
