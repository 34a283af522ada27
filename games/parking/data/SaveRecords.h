#pragma once
#include "engine/base/Base.h"

namespace Proj_Tavik {

// What is saved, in its saved form; the defaults are a new player's.

struct CurrentLevels {
    int currentid = 1;  // the next normal level to play
    int unlocklevel = 1;
    int CumulativeFinish = 0;  // progress toward the next scenery
    bool won = false;          // and paid; the player hasn't gone on yet
    FIELDS(currentid, unlocklevel, CumulativeFinish, won)
};

enum ChallengeStatus : int { NotBuy, FirstChallenge, ChallengeSuccess, ChallengeFail };
struct ChallengeLevelData {
    int challengeID = 0;
    int status = 0, success_leftStep = 0;  // a ChallengeStatus; the most steps that were left
    int status_hard = 0, success_leftStep_hard = 0, success_left_time_hard = 0;
    bool isPlayedNormal = false, isPlayedChallenge = false;  // won once, in either difficulty
    FIELDS(challengeID, status, success_leftStep, status_hard, success_leftStep_hard, success_left_time_hard,
           isPlayedNormal, isPlayedChallenge)

    int& Status(bool hard) { return hard ? status_hard : status; }
};

struct GameSkinData {
    enum Status : int { Missing, Got, WaitsForVideo };
    int skin_id = 0;
    int get_status = 0;     // a Status
    int RP_status = 0;      // not 0 once the player has seen that it can be had
    int cur_unlocking = 0;  // 1: the scenery that levels are earning now
    FIELDS(skin_id, get_status, RP_status, cur_unlocking)
};

struct GameTask {
    int taskID = 0;  // a TaskTp
    int taskProgress = 0;
    double refreshTimer = 0;  // the second from which it is offered
    FIELDS(taskID, taskProgress, refreshTimer)
    bool Valid() const { return true; }
    /// Seconds to wait; below 0 once it is offered.
    int LeftTimer() const;
};
struct GameTaskGroup {
    std::vector<GameTask> gameTasks;                                    // always three
    int beforeProgress1 = 0, beforeProgress2 = 0, beforeProgress3 = 0;  // as the player saw it last
    FIELDS(gameTasks, beforeProgress1, beforeProgress2, beforeProgress3)
};

struct BusLevelData {
    int currentID = 1, busChallengeID = 1;
    bool isNeedGuide = true;
    int ufoNum = 1;
    FIELDS(currentID, busChallengeID, isNeedGuide, ufoNum)
};
struct BossChallengeLevelData {
    FIELDS()
};

// The wheel of fortune.
struct LuckyDrawItemData {
    int id = 0, rewardNum = 0;
    bool isGet = false;
    FIELDS(id, rewardNum, isGet)
};
struct LuckyDrawData {
    std::string luckyDrawDataStr;  // when it was last filled for a new day
    int freeTimesToday = 0, RefreshTimesToday = 0;
    std::vector<LuckyDrawItemData> luckyDrawItemDatas;
    bool isPopLuckyDrawUI = false;
    FIELDS(luckyDrawDataStr, freeTimesToday, RefreshTimesToday, luckyDrawItemDatas, isPopLuckyDrawUI)
};

/// The player.
struct UserData {
    int gold = 0;               // mirrored in the app's common purse
    bool goldIsCommon = false;  // the purse has counted it; earlier releases kept it here alone
    int realTavikConfigId = 0;
    bool isUnlockWeskel = false, isUnlockNtavik = false, isUnlockTravel = false;
    int SignInDay = 0;                      // of the running week, 0 to 6
    std::string SignDataStr, LoginDataStr;  // moments, see `GameTaskC::ReadDate`
    std::string CurrentDay;
    int carSkin = 1012, trailSkin = 2000, env_Skin = 3000, npc_Skin = 4000;
    int challengeStrength = 0;                  // energy; rewards may lift it above 5
    double challengeStrengthRefreshTimeTK = 0;  // the second at which the next point comes; 0: none is due
    bool isFinishChallengeGuide = false;
    int GuideIntervalLevel = 3;
    int tryOut_tryOutBefore = 0, tryOut_envSkin = 0, tryOut_giveUpTimes = 0, tryOut_times = 0,
        tryOut_passLevelTimes = 20, tryOut_displayLastTime = 0;
    int bossId = 1, showBossId = 1;
    bool hasCheckedBossLevel = false, hasCheckedBusLevel = false;
    int bossBeforeOffer = 0;  // the number before the boss that is being offered; 0: none is
    int CollisionLimitInterval = 1;
    bool ClickedChristmasAct = false, hasFirstNpcGuide = false, isFinishTaskGuide = false;
    int GuideTaskIntervalLevel = 2;
    int lastActivityID = 0;
    FIELDS(gold, realTavikConfigId, isUnlockWeskel, isUnlockNtavik, isUnlockTravel, SignInDay, SignDataStr,
           LoginDataStr, CurrentDay, carSkin, trailSkin, env_Skin, npc_Skin, challengeStrength,
           challengeStrengthRefreshTimeTK, isFinishChallengeGuide, GuideIntervalLevel, tryOut_tryOutBefore,
           tryOut_envSkin, tryOut_giveUpTimes, tryOut_times, tryOut_passLevelTimes, tryOut_displayLastTime, bossId,
           showBossId, hasCheckedBossLevel, hasCheckedBusLevel, bossBeforeOffer, CollisionLimitInterval,
           ClickedChristmasAct, hasFirstNpcGuide, isFinishTaskGuide, GuideTaskIntervalLevel, lastActivityID,
           goldIsCommon)
};

/// An area of the city, as an earlier version kept it.
struct AreaData {
    int UnlockLevel = 0, UnlockCost = 0;
    bool IsUnlock = false;
    FIELDS(UnlockLevel, UnlockCost, IsUnlock)
};

}  // namespace Proj_Tavik
