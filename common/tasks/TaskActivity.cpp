/*
 * Ties task sets to their records and passes what screens ask on to the strategy of the set.
 * TaskActivity creates the sets from the tables and hands each its record; a set then indexes
 * tasks and groups and starts a strategy, which works on those same dictionaries. Without a
 * strategy, requests do nothing. Groups reach the record only through SyncGroupsToSave, so that
 * has to run before the record is written.
 */
#include "common/tasks/TaskActivity.h"

#include "common/tasks/ChildTaskOffNetStrategy.h"
#include "common/tasks/TaskItems.h"
#include "common/tasks/TaskMgr.h"
#include "common/tasks/TaskTiers.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule::Activity::Task {

// --- one set ---

ChildTaskActivity::ChildTaskActivity() = default;
// Defined here because the unique_ptr needs the full type of the strategy to delete it, and the
// header only declares that type.
ChildTaskActivity::~ChildTaskActivity() = default;

std::shared_ptr<TaskItemData> ChildTaskActivity::GetTask(int64_t uid) const {
    const auto* task = taskDic.Find(uid);
    if (!task) CLog::Error(Format("不包含id为{0}的任务", uid));
    return task ? *task : nullptr;
}

std::shared_ptr<GroupData> ChildTaskActivity::GetGroup(int groupId) const {
    const auto* group = groupDic.Find(groupId);
    if (!group) CLog::Error("不包含任务集id", groupId);
    return group ? *group : nullptr;
}

void ChildTaskActivity::TaskComplete(int64_t uid) {
    if (strategy) strategy->ClaimTask(uid);
}
void ChildTaskActivity::GetLivenessReward(int id) {
    if (strategy) strategy->ClaimLiveness(id);
}
void ChildTaskActivity::ExtraRefreshAll(int tier) {
    if (strategy) strategy->RefreshAllTasks(tier);
}
void ChildTaskActivity::ExtraRefreshAllAD() {
    if (strategy) strategy->CountAllRefreshVideo();
}
void ChildTaskActivity::ExtraRefreshSingleAD(int64_t uid) {
    if (strategy) strategy->CountSingleRefreshVideo(uid);
}

void ChildTaskActivity::ExtraRefreshTask(int64_t uid, int tier) {
    const auto task = GetTask(uid);
    const auto* row = task ? task->GroupConfig() : nullptr;
    const auto group = row ? GetGroup(task->groupID) : nullptr;
    if (!strategy || !group) return;
    const bool costsVideos = TierKind(*row, tier) == ExtraRefreshTiers::Videos;
    // The video is counted before CanExtraRefresh is asked, so that the check runs with it
    // included. Once the tier's uses are spent it isn't counted at all.
    if (costsVideos && TierHasUses(*row, tier, group->extraRefreshTimes)) strategy->CountSingleRefreshVideo(uid);
    if (task->CanExtraRefresh(tier)) strategy->RefreshSingleTask(uid, tier);
}

void ChildTaskActivity::SetTaskData(std::shared_ptr<ChildTaskData> record) {
    taskData = std::move(record);
    // Before the first start the record is only stored, and OnFirstInit picks it up later. A
    // running set is rebuilt at once, since its strategy still holds the old record.
    if (strategy) OnFirstInit();
}

void ChildTaskActivity::SyncGroupsToSave() {
    if (strategy) strategy->Save();
}

void ChildTaskActivity::OnFirstInit() {
    // The old strategy goes first: its destructor takes off its listeners before the dictionaries
    // it uses are emptied.
    strategy = nullptr;
    taskDic.Clear();
    groupDic.Clear();
    if (!taskData) return;
    for (const auto& task : taskData->tasks) taskDic.Put(task->uid, task);
    for (const auto& group : taskData->ext->groupDatas) groupDic.Put(group->groupID, group);
    strategy = std::make_unique<ChildTaskOffNetStrategy>(*this, taskData);
    // Begin can draw tasks and send messages within the call, so the dictionaries must be filled
    // and the strategy assigned by then; a listener that calls back into the set finds both ready.
    strategy->Begin();
}

void ChildTaskActivity::OnReset() {
    if (strategy) strategy->OnReset();
}
void ChildTaskActivity::OnDispose() {
    // Must come before the strategy is dropped, as without one nothing would be saved.
    SyncGroupsToSave();
    strategy = nullptr;
}

std::shared_ptr<IFactory<ItemPtr>> ChildTaskActivity::CreateItemFactory(int itemId) {
    return std::make_shared<TaskItemFactory>(itemId);
}

// --- all sets ---

ChildTaskActivity* TaskActivity::Set(int id) {
    auto* control = ActivityControl::TryGet();
    return control ? control->GetActivity<ChildTaskActivity>(id) : nullptr;
}

void TaskActivity::OnFirstInit() {
    const auto manager = GameFramework::DataManagerPool::GetModel<TaskMgr>();
    if (!manager) return;
    const ActivityConfigMgr& tables = ActivityConfigMgr::I();
    for (const auto& [id, row] : tables.activityDic) {
        if (!tables.taskActivityDic.Has(id)) continue;
        const bool own = row.HasParent(static_cast<int>(ActivityID::Task));
        const auto record = manager->Set(id);
        // A set from elsewhere is created only if it has a record. One under the Task activity is
        // registered even without, but isn't initialised then.
        if (!own && !record) continue;
        auto* set = New<ChildTaskActivity>();
        ActivityControl::I().AddChild(id, set);
        if (own) AddChild(set);
        (own ? taskViewActivities : otherViewActivities).Put(id, set);
        if (!record) continue;
        set->SetTaskData(record);
        set->Init(id);
    }
}

void TaskActivity::ApplyData() {
    const auto manager = GameFramework::DataManagerPool::GetModel<TaskMgr>();
    for (const auto* sets : {&taskViewActivities, &otherViewActivities})
        for (const auto& [id, set] : *sets)
            if (const auto record = manager->Set(id); set && record) set->SetTaskData(record);
}

void TaskActivity::SyncGroupsToSave() {
    for (const auto* sets : {&taskViewActivities, &otherViewActivities})
        for (const auto& [id, set] : *sets)
            if (set) set->SyncGroupsToSave();
}

std::shared_ptr<IFactory<ItemPtr>> TaskActivity::CreateItemFactory(int itemId) {
    return std::make_shared<TaskFactory>(itemId);
}

}  // namespace CommonGameModule::Activity::Task
