#pragma once
#include "common/activities/NetStratrgyBase.h"
#include "common/tasks/TaskActivity.h"

namespace CommonGameModule::Activity::Task {

class TaskMgr;

/// Brings the saved task sets in line with the tables, and saves them.
class TaskOffStrategy : public NetStratrgyBase<TaskData, TaskActivity, TaskMgr> {
public:
    void LoadData() override;
    void OnDataReceived(const std::string& text) override;
    void SaveData() override;

private:
    static void Repair(ChildTaskData& set);
    void AddMissingSets();
};

/// Keeps the task sets.
class TaskMgr : public CommonModuleManagerBase {
public:
    std::shared_ptr<TaskData> data;  // none before it was read

    /// Null for a set without a record.
    std::shared_ptr<ChildTaskData> Set(int activityId) const;

    CommonGameModule::ActivityID activityID() const override { return ActivityID::Task; }
    void InitStrategy() override;
    void UpdateDataCallBack(const std::string& text) override { strategy.OnDataReceived(text); }
    void OnSave() override { strategy.SaveData(); }
    void OnRelease() override { strategy.Release(); }

private:
    TaskOffStrategy strategy;
};

/// Reads the tables of tasks, task groups, task sets and points.
class TaskConfigMgr : public ActivityConfigCustomMgr {
public:
    void OnInit(std::function<void()> done) override;
    void OnDispose() override;
};

}  // namespace CommonGameModule::Activity::Task
