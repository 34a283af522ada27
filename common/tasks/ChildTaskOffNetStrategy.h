#pragma once
#include "common/messages/CommonMsgDispatcher.h"
#include "common/tasks/TaskActivity.h"

namespace CommonGameModule::Activity::Task {

/// What a task set does over time: draws its tasks, counts their progress, pays what is claimed, and begins anew on
/// schedule or for a price.
class ChildTaskOffNetStrategy : public Object {
public:
    ChildTaskOffNetStrategy(ChildTaskActivity& activity, std::shared_ptr<ChildTaskData> data)
        : activity(activity), data(std::move(data)) {}
    ~ChildTaskOffNetStrategy() override { Stop(); }

    /// A schedule that is due, or the first draw of a new set, comes inside the call.
    void Begin();
    void Stop();
    /// A new cycle of the set's activity.
    void OnReset();
    void Save();

    // What screens may ask; each checks whether it is allowed, and does nothing else.
    void ClaimTask(int64_t uid);
    void ClaimLiveness(int id);
    void RefreshAllTasks(int tier);
    void RefreshSingleTask(int64_t uid, int tier);
    void CountAllRefreshVideo();
    void CountSingleRefreshVideo(int64_t uid);

private:
    using TaskPtr = std::shared_ptr<TaskItemData>;

    // schedule
    void OnClockTick();
    RefreshSchedule Schedule() const;
    void ResetPeriod();
    void RemoveExpired();

    // draws
    void RollTasks(bool full);
    bool Stays(const TaskPtr& task);
    void DrawFrom(const PubTaskGroupConfig& group);
    void AddTask(const PubTaskConfig& row, int groupId);
    void ReplaceTask(const TaskPtr& task);
    void Remove(const TaskPtr& task);
    std::shared_ptr<GroupData> Group(int groupId, bool reset);
    void SettleLiveness();

    // progress
    void ListenToConditions();
    void StopListening();
    void OnStatisticChanged(const Args& args);
    bool Count(TaskItemData& task, int key, const std::vector<int>& arg, int64_t change);
    void OnLivenessPointAdd(const Args& args);

    void Sort();
    void TellTasks();
    void TellExt();

    ChildTaskActivity& activity;
    const std::shared_ptr<ChildTaskData> data;
    std::vector<std::string> messKeyList;  // of the statistics that it listens to
    std::string livenessKey;
    bool unsoundLogged = false;
};

}  // namespace CommonGameModule::Activity::Task
