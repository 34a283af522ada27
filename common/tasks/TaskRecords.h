#pragma once
#include "common/activities/ActivityConfigMgr.h"
#include "common/activities/SharedRecord.h"
#include "common/items/RewardData.h"

namespace CommonGameModule::Activity::Task {

/// Progress on one statistic.
struct Condition {
    int key = 0;
    int64_t value = 0;
    std::vector<int> arg;
    FIELDS(key, value, arg)
    bool KeyEqual(const Condition& other) const { return key == other.key && arg == other.arg; }
};

enum class RewardBtnState : int { Receive = 0, Get = 1, Goto = 2, HaveGet = 3 };

/// Uses and videos of the tiers by which one task of a group is drawn anew.
struct GroupData {
    int groupID = 0;
    int freeRefreshTimes = 0;
    std::vector<int> extraRefreshTimes;
    int videoTimes = 0;
    int TRfreshTimes = 0;
    FIELDS(groupID, freeRefreshTimes, extraRefreshTimes, videoTimes, TRfreshTimes)

    const PubTaskGroupConfig* Config() const;
    void ResetExtraRefreshTimes();
    /// The tier that counts now; -1 when all are used up.
    int extraRefreshIndex() const;
    /// The price of the first tier that costs items.
    Rewards ExtraConsume() const;
};

/// One task that the player has.
struct TaskItemData {
    int64_t uid = 0;
    int id = 0;
    int groupID = 0;
    int activityID = 0;
    int64_t progress = 0;  // of older saves; `conditions` has it now
    int64_t expireTimeStamp = 0;
    int receiveState = 1;  // 0: must be taken on first
    std::vector<Condition> conditions;
    int state = 0;  // 1: claimed
    FIELDS(uid, id, groupID, activityID, progress, expireTimeStamp, receiveState, conditions, state)

    const PubTaskConfig* Config() const;
    const PubTaskGroupConfig* GroupConfig() const;
    /// All targets reached and not claimed yet.
    bool CanComplete() const;
    RewardBtnState BtnState() const;
    /// In the app's language, with the targets filled in.
    std::string GetDes() const;
    /// Progress and target of a condition, for a bar.
    int64_t Progress(size_t condition = 0) const;
    int64_t Target(size_t condition = 0) const;
    /// One for each row of the table, in its order; what is there already is kept.
    void ResetConditions();

    Rewards ExtraConsume() const;
    /// Videos that the current tier costs; -1 where it costs none.
    int ArriveVideoTimes() const;
    bool CanExtraRefresh(int tier) const;

    /// As they are shown: to claim, to take on, under way, claimed; then by id.
    static bool Before(const Shared<TaskItemData>& a, const Shared<TaskItemData>& b);
};
using TaskList = SharedList<TaskItemData>;

/// A reward for points of a set.
struct LivenessItemData {
    int id = 0;
    int livenessValue = 0;
    int state = 0;  // 1: claimed
};

/// Counters of a set.
struct Ext {
    int activityID = 0;
    int livenessAward = 0;  // bit i: reward i is claimed
    int livenessValue = 0;
    int freeRefreshNum = 0;
    int extraRefreshNum = 0;  // -1 once the groups were repaired
    std::vector<int> extraRefreshNumList;
    int videoTimes = 0;
    int64_t nextRefreshTimeStamp = 0;
    int TRefreshTimes = 0;
    SharedList<GroupData> groupDatas;
    FIELDS(activityID, livenessAward, livenessValue, freeRefreshNum, extraRefreshNum, extraRefreshNumList, videoTimes,
           nextRefreshTimeStamp, TRefreshTimes, groupDatas)

    /// In the order of the table.
    std::vector<LivenessItemData> GetLivenessItems() const;
};

/// One task set: the tasks as they are shown, and its counters.
struct ChildTaskData {
    int activityID = 0;
    TaskList tasks;
    Shared<Ext> ext;
    FIELDS(activityID, tasks, ext)

    const PubTaskActivityConfig* Config() const;
    void ResetExtraRefreshTimes();
    Rewards ExtraConsume() const;
    int ArriveVideoTimes() const;
    bool CanExtraRefresh(int tier) const;
};

struct TaskData {
    SharedList<ChildTaskData> datas;
    FIELDS(datas)
};

}  // namespace CommonGameModule::Activity::Task
