#pragma once
#include "common/activities/ActivityConfigRows.h"

namespace CommonGameModule {

/// Reads further tables when the activities start. Made by name: `registry.Add<TaskConfigMgr>({ConfigCustomMgr()})`.
class ActivityConfigCustomMgr : public Object {
public:
    /// Calls `done` once its tables are read.
    virtual void OnInit(std::function<void()> done) = 0;
    virtual void OnDispose() = 0;
};
/// Marks such a class; of a game's own where a game is named.
std::string ConfigCustomMgr(const std::string& gameName = {});

/// The tables of activities, tasks and stores, read once a game. Lookups answer null for a missing row; most log it.
class ActivityConfigMgr {
public:
    static ActivityConfigMgr& I();

    OrderedMap<int, PubActivityConfig> activityDic;
    PubActivitySettingConfig activitySettingConfig;
    OrderedMap<int, PubStoreConfig> dicStore;
    OrderedMap<int, PubTaskGroupConfig> taskGroupDic;
    OrderedMap<int, PubTaskConfig> taskDic;
    OrderedMap<int, PubdailyLivenessConfig> dailyLivenessDic;
    OrderedMap<int, PubTaskActivityConfig> taskActivityDic;
    // in the order of their tables
    OrderedMap<int, std::vector<const PubTaskConfig*>> tasksByGroup;
    OrderedMap<int, std::vector<const PubTaskGroupConfig*>> groupsByActivity;
    OrderedMap<int, std::vector<const PubdailyLivenessConfig*>> activityID_livenessDic;

    const PubActivityConfig* GetActivityConfig(int id) const;
    const PubdailyLivenessConfig* GetLivenessConfig(int id) const;
    const PubTaskActivityConfig* GetTaskActivityConfig(int id) const;
    const PubStoreConfig* GetStoreConfig(int id) const;
    const PubTaskGroupConfig* GetTaskGroupConfig(int id) const;  // silent
    const PubTaskConfig* GetTaskConfig(int id) const;            // silent
    /// Empty for a set without liveness rewards.
    const std::vector<const PubdailyLivenessConfig*>& GetLivenessDicByActivityId(int activityId) const;

    /// `done` is called once all tables are read, those of the custom managers included.
    void ReadConfig(std::function<void()> done);
    void Dispose();

    // for the manager of the task tables
    void GroupTasks();
    void GroupTaskGroups();
    void GroupLiveness();

private:
    void ReadActivityTable();
    void OnPartLoaded();

    std::vector<Ref<ActivityConfigCustomMgr>> customMgrs;
    std::function<void()> onConfigLoaded;
    size_t waitsFor = 0;
};

}  // namespace CommonGameModule
