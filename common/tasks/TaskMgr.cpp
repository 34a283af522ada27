#include "common/tasks/TaskMgr.h"

#include "engine/base/Json.h"
#include "framework/data/ConfigRead.h"

namespace CommonGameModule::Activity::Task {

// --- the manager ---

void TaskMgr::InitStrategy() {
    strategy.InitData(
        [this](const std::shared_ptr<TaskData>& record) {
            data = record;
            if (auto* sets = strategy.Activity()) sets->ApplyData();
        },
        activityID());
}

std::shared_ptr<ChildTaskData> TaskMgr::Set(int activityId) const {
    if (data)
        for (const auto& set : data->datas)
            if (set->activityID == activityId) return set;
    return nullptr;
}

// --- loading ---

void TaskOffStrategy::LoadData() {
    RequestData(true);
    if (!moduleData) OnDataReceived({});  // nothing on the device can be read
}

void TaskOffStrategy::OnDataReceived(const std::string& text) {
    auto record = std::make_shared<TaskData>();
    if (!text.empty() && !FromJson(text, *record)) return mgr->KeepAside(text);
    moduleData = std::move(record);
    const auto& groups = ActivityConfigMgr::I().groupsByActivity;
    if (!groups.Empty())
        std::erase_if(moduleData->datas, [&](const auto& set) { return !groups.Has(set->activityID); });
    for (const auto& set : moduleData->datas) Repair(*set);
    AddMissingSets();
    updateData(moduleData);
}

void TaskOffStrategy::Repair(ChildTaskData& set) {
    const ActivityConfigMgr& tables = ActivityConfigMgr::I();
    set.ext->activityID = set.activityID;
    if (set.ext->extraRefreshNum != -1 && !tables.taskGroupDic.Empty()) {
        std::erase_if(set.ext->groupDatas, [](const auto& group) { return !group->Config(); });
        for (const auto& group : set.ext->groupDatas) group->ResetExtraRefreshTimes();
        set.ext->extraRefreshNum = -1;
    }
    if (tables.taskDic.Empty()) return;  // a table that is missing today must not cost the player his tasks
    std::erase_if(set.tasks, [](const auto& task) {
        if (task->Config()) return false;
        CLog::Error(Format("版本升级，任务表id:{0}被删除了，请检查！！！", task->id));
        return true;
    });
    for (const auto& task : set.tasks) {
        task->ResetConditions();
        if (task->progress != 0 && !task->conditions.empty()) task->conditions.front().value = task->progress;
        task->progress = 0;
    }
}

void TaskOffStrategy::AddMissingSets() {
    for (const auto& [id, groups] : ActivityConfigMgr::I().groupsByActivity) {
        const auto isIt = [id = id](const auto& set) { return set->activityID == id; };
        if (std::any_of(moduleData->datas.begin(), moduleData->datas.end(), isIt)) continue;
        ChildTaskData& set = *moduleData->datas.emplace_back();
        set.activityID = set.ext->activityID = id;
        set.ResetExtraRefreshTimes();
    }
}

// --- saving ---

void TaskOffStrategy::SaveData() {
    if (!moduleData) return;
    if (auto* sets = Activity()) sets->SyncGroupsToSave();
    TaskData saved;
    FromJson(ToJson(*moduleData), saved);
    for (const auto& set : saved.datas)
        for (const auto& task : set->tasks)
            std::erase_if(task->conditions, [](const Condition& condition) { return condition.value == 0; });
    mgr->SaveText(ToJson(saved));
}

// --- the tables ---

void TaskConfigMgr::OnInit(std::function<void()> done) {
    using GameFramework::ConfigRead;
    ActivityConfigMgr& tables = ActivityConfigMgr::I();
    ConfigRead::readConfig(tables.taskDic);
    ConfigRead::readConfig(tables.dailyLivenessDic);
    ConfigRead::readConfig(tables.taskGroupDic);
    ConfigRead::readConfig(tables.taskActivityDic);
    tables.GroupTaskGroups();
    tables.GroupLiveness();
    tables.GroupTasks();
    if (done) done();
}

void TaskConfigMgr::OnDispose() {
    ActivityConfigMgr& tables = ActivityConfigMgr::I();
    tables.groupsByActivity.Clear();
    tables.tasksByGroup.Clear();
    tables.activityID_livenessDic.Clear();
    tables.taskGroupDic.Clear();
    tables.taskDic.Clear();
    tables.dailyLivenessDic.Clear();
    tables.taskActivityDic.Clear();
}

}  // namespace CommonGameModule::Activity::Task
