#pragma once
#include "common/items/ItemConfigRows.h"
#include "common/timers/RefreshSchedule.h"
#include "framework/data/BaseConfig.h"
#include "framework/data/lang/LangModule.h"

namespace CommonGameModule {

using GameFramework::Lang;

/// One activity: when it is announced (notice), opens (launch), ends (over) and closes. Each list of conditions names
/// statistics and, at the same places, what they must have reached: "20260901080000" for the time (10000), else the
/// number, behind the statistic's arguments where it has some ("2001017_5"). An empty list is met.
struct PubActivityConfig : BaseConfig {
    int id = 0;
    std::string uniqueId;  // another one begins a new cycle
    std::vector<int> parentActivityID;
    Lang activityName;
    int open = 0;                     // 1 runs; 0 stays closed
    int areaID = 0, btnPriority = 0;  // order of its entry button among those of the area
    int popPriority = 0, noticeAutoPop = 0;
    std::vector<int> noticeType;
    std::vector<std::string> noticeParams;
    Lang noticeDes;
    std::vector<int> launchType;
    std::vector<std::string> launchParams;
    std::vector<int> overType;
    std::vector<std::string> overParams;
    std::vector<int> closeType;
    std::vector<std::string> closeParams;
    FIELDS(id, uniqueId, parentActivityID, activityName, open, areaID, btnPriority, popPriority, noticeAutoPop,
           noticeType, noticeParams, noticeDes, launchType, launchParams, overType, overParams, closeType, closeParams)

    bool HasParent(int activityId) const {
        return std::find(parentActivityID.begin(), parentActivityID.end(), activityId) != parentActivityID.end();
    }
    /// The parents' names for reports, joined by "_".
    std::string GetParentReportStr() const;
};

/// Settings of all shared activities.
struct PubActivitySettingConfig : BaseConfig {
    int slotOrignalNumber = 0;
    int randomStorePutBack = 0;  // not 0: random offers of a store may repeat
    int dailyTaskResetDate = 0;
    FIELDS(slotOrignalNumber, randomStorePutBack, dailyTaskResetDate)
};

struct PubStoreConfig : BaseConfig {
    int id = 0;
    std::vector<int> groupID;  // one offer from each; none: from the store's own products
    Lang name;
    int type = 0;  // 0 or the store activity's id; else the activity that it belongs to
    int param = 0;
    int refreshPeriod = 0;  // StoreRefreshTiming
    std::vector<int> refreshParams;
    int capacity = 0;
    std::vector<int> ExtraRefreshTimeArray;
    FIELDS(id, groupID, name, type, param, refreshPeriod, refreshParams, capacity, ExtraRefreshTimeArray)
};

/// How a set, or a single task, can be drawn anew before its time: one tier at each place of the three lists.
struct ExtraRefreshTiers {
    std::vector<int> extraRefreshTimes;    // uses in a period; -1 is no limit
    std::vector<int> extraCondition;       // 1 costs items, 2 costs videos
    std::vector<std::string> extraParams;  // "1000_50;1001_2", or the number of videos

    enum Kind : int { Items = 1, Videos = 2 };
    /// The first tier of a kind; -1 where there is none.
    int TierOf(int kind) const;
};

struct PubTaskActivityConfig : BaseConfig, ExtraRefreshTiers {
    int id = 0;
    int param = 0;
    int refreshPeriod = 0;  // StoreRefreshTiming
    std::vector<int> refreshParams;
    int extraRefreshOffOn = 0;  // 1: drawing all tasks anew also settles the liveness
    FIELDS(id, param, refreshPeriod, refreshParams, extraRefreshTimes, extraCondition, extraParams, extraRefreshOffOn)
};

struct PubTaskConfig : BaseConfig {
    int id = 0;
    int taskGroupId = 0;
    int weight = 0;
    Lang des;                                    // {0}, {1} ... are the targets
    std::vector<ListArrayLong> conditionParams;  // [statistic, its arguments ..., target]
    std::vector<ListArrayLong> rewards;          // [item, count]
    std::vector<ListArrayLong> showType;         // [statistic, its arguments ..., least value] to be drawn
    std::vector<ListArrayLong> expandItems;      // [item, count], taken when it is claimed
    int autoGet = 0;                             // 0: claimed for the player when a refresh removes it finished
    int autoRefresh = 0;                         // not 0: stays, finished, through a refresh
    int autoRefreshComplete = 0;                 // not 0: stays, claimed, through a refresh
    int Expire = 0;                              // minutes
    int receiveMode = 0;                         // 1: must be taken on first
    FIELDS(id, taskGroupId, weight, des, conditionParams, rewards, showType, expandItems, autoGet, autoRefresh,
           autoRefreshComplete, Expire, receiveMode)
};

struct PubTaskGroupConfig : BaseConfig, ExtraRefreshTiers {
    int Id = 0;
    int activityId = 0;       // the set
    int taskGroupId = 0;      // the pool of tasks
    int taskGroupCount = 0;   // drawn from it
    int taskGroupRandom = 0;  // chance to take part, in 10000
    FIELDS(Id, activityId, taskGroupId, taskGroupCount, taskGroupRandom, extraRefreshTimes, extraCondition, extraParams)
};

struct PubdailyLivenessConfig : BaseConfig {
    int id = 0;
    int livenessValue = 0;
    int activityID = 0;
    std::vector<ListArrayLong> rewards;
    FIELDS(id, livenessValue, activityID, rewards)
};

}  // namespace CommonGameModule
