#pragma once
#include "common/activities/ActivityBase.h"
#include "common/tasks/TaskRecords.h"

namespace CommonGameModule::Activity::Task {

class ChildTaskOffNetStrategy;

/// One task set, such as the daily one. What changes is told on `CommonMsgDispatcher`, as `TaskMsg` has it.
class ChildTaskActivity : public ActivityBase {
public:
    std::shared_ptr<ChildTaskData> taskData;
    OrderedMap<int64_t, std::shared_ptr<TaskItemData>> taskDic;  // by uid
    OrderedMap<int, std::shared_ptr<GroupData>> groupDic;

    // --- for screens ---
    /// These two log a missing one and answer null.
    std::shared_ptr<TaskItemData> GetTask(int64_t uid) const;
    std::shared_ptr<TaskItemData> GetTaskItem(int64_t uid) const { return GetTask(uid); }
    std::shared_ptr<GroupData> GetGroup(int groupId) const;
    /// Claims a finished task.
    void TaskComplete(int64_t uid);
    /// Claims a reward for points, by its row.
    void GetLivenessReward(int id);
    /// Draws all tasks anew by a tier. A tier that costs videos wants them counted first, by `ExtraRefreshAllAD`.
    void ExtraRefreshAll(int tier);
    void ExtraRefreshAllAD();
    /// The same for one task. `ExtraRefreshTask` counts the watched video itself.
    void ExtraRefreshTask(int64_t uid, int tier);
    void ExtraRefreshSingleAD(int64_t uid);

    ChildTaskActivity();
    ~ChildTaskActivity() override;
    /// The set's record, also one that was loaded anew.
    void SetTaskData(std::shared_ptr<ChildTaskData> record);
    void SyncGroupsToSave();

    void OnFirstInit() override;
    void OnReset() override;
    void OnDispose() override;
    std::shared_ptr<IFactory<ItemPtr>> CreateItemFactory(int itemId) override;

private:
    std::unique_ptr<ChildTaskOffNetStrategy> strategy;
};

/// All task sets: `ActivityControl::I().GetActivity<TaskActivity>(ActivityID::Task)->taskViewActivities`, by set id.
class TaskActivity : public ActivityBase {
public:
    OrderedMap<int, Ref<ChildTaskActivity>> taskViewActivities, otherViewActivities;

    /// Null when there is none.
    static ChildTaskActivity* Set(int id);

    void OnFirstInit() override;
    std::shared_ptr<IFactory<ItemPtr>> CreateItemFactory(int itemId) override;
    /// The records were loaded anew.
    void ApplyData();
    void SyncGroupsToSave();
};

}  // namespace CommonGameModule::Activity::Task
