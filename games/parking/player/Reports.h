#pragma once
#include "engine/base/Base.h"

namespace Proj_Tavik {

/// What the game reports of levels, items and activities. It also freezes the game while an offer covers a running
/// level.
struct ReportMediator {
    // --- the level: only a running one can be paused ---
    static void ReportGameStart(int level, const std::string& param = {});
    static void ReportGameComplete(int level);
    static void ReportGameFail(int level, const std::string& param, const std::string& reason);
    static void ReportGameRelive(int level);
    static void ReportGameSkip(int level);
    static void ReportGamePuase();
    static void ReportGameContinue();
    /// By `ReportGamePuase`, and not because the player has left the app.
    static bool IsPaused() { return paused; }
    /// The level is left for another mode.
    static void BreakPauseState();
    /// With the number of the level that comes next.
    static void AFReportGameComplete(int level);

    // --- items. `count` is what the player has now ---
    static void ReportItemGet(int id, int type1, int type2, int count);
    static void ReportItemGet(int id, int type1, int number, int count, const std::string& activityName);
    static void ReportItemGet(int id, int number, int count);
    static void ReportItemCost(int id, int number, int count);
    static void ReportItemCost(int id, int type1, int number, int count, const std::string& activityName);
    static void ReportItemUse(int id, int type1, int type2);
    static void ReportKeyItemGet(int id, int number, int count) { ReportItemGet(id, number, count); }
    static void ReportKeyItemUse(int id);
    static void ReportGoldItemAdd(int amount, const std::string& source, bool notYetAdded);
    static void ReportGoldItemCost(int amount, const std::string& source);

    // --- activities ---
    static void ReportActivityEnter(const std::string& name, const std::string& value = {});
    static void ReportKeyActivityEnter(const std::string& name);
    static void ReportTaskEnter(const std::string& name, const std::string& fatherName);
    static void ReportSigninStart(const std::string& name);
    static void ReportActivity_Start(const std::string& name, int level);
    static void ReportActivityChallengeStart(const std::string& name, const std::string& param1);
    static void ReportActivity_Success(const std::string& name, int level, const std::string& param1);
    static void ReportActivitySuccess(const std::string& name, const std::string& param1, int stepOld, int stepNew);
    static void ReportActivitySuccess(const std::string& name, const std::string& value);
    static void ReportVActivitySuccess(const std::string& name, const std::string& param1, int stepOld, int stepNew) {
        ReportActivitySuccess(name, param1, stepOld, stepNew);
    }
    static void ReportSigninSuccess(const std::string& name, int stepOld, int stepNew) {
        ReportActivitySuccess(name, {}, stepOld, stepNew);
    }
    static void ReportActivityFail(const std::string& name, const std::string& param1);
    static void ReportActivity_Fail(const std::string& name, int level);
    static void ReportActivityReward(const std::string& name, const std::string& param1, int reward);
    static void ReportActivityReward(const std::string& name, const std::string& param);
    static void ReportActivity_Reward(const std::string& name, const std::string& value, const std::string& param1,
                                      const std::string& param2);
    static void ReportKeyActivityReward(const std::string& name, const std::string& reward);
    static void ReportActivity_Reset(const std::string& name, const std::string& value, const std::string& value1);
    static void ReportKeyActivityComplete(const std::string& name);
    static void ReportDevelopUnlock(const std::string& name, const std::string& type);
    static void ReportDevelopTrail(const std::string& economyType, int level, const std::string& type,
                                   const std::string& name);

    static inline bool levelRunning = false, paused = false;
};

/// The older counters.
struct ReportControl {
    static std::string DayPrefix();
    static void ReportEvent(std::string eventName, int count = 0, bool perDay = false);
    static void ReportOnceEvent(std::string eventName, bool perDay = false);
};

struct AdMediator {
    static void ShowBanner();  // from a level on
    static void HideBanner();
    /// The part of the screen's height that it covers; 0 before its level.
    static float BannerPart();
};

struct AudioMediator {
    static void PlayClickAudio();
};

}  // namespace Proj_Tavik
