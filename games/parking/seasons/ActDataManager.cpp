#include "games/parking/seasons/ActDataManager.h"

#include "common/activities/ActivityConfigMgr.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/seasons/ActControl.h"

namespace Proj_Tavik::Activity {

namespace {
constexpr int FirstActivity = 2001001;
}

TaskRecord* ActDataManager::FindTaskData(int activityId, int taskId) {
    for (TaskRecord& record : data.bllActivityTaskDatas)
        if (record->ActivityID == activityId && record->TaskID == taskId) return &record;
    return nullptr;
}

const ActRecordData* ActDataManager::FindActRecord(int activityId) const {
    for (const ActRecordData& record : data.actRecordDatas)
        if (record.actId == activityId) return &record;
    return nullptr;
}

void ActDataManager::Begin(BLLActivityTaskBase& task) const {
    if (const ActRecordData* old = FindActRecord(task.ActivityID))
        task.InitTaskData(*old);
    else if (task.ActivityID == ActControl::Christmas)
        task.InitTaskData(ActRecordData());
    else if (task.ActivityID == FirstActivity)
        task.InitTaskData(ActRecordData{.actId = FirstActivity,
                                        .vChallengeFinishedID = data.VChallengeFinishedID,
                                        .loginAndGetRewardList = data.LoginAndGetRewardList,
                                        .loginInDate = data.loginInDate});
}

void ActDataManager::InitActivityData(const OrderedMap<int, Ref<BLLAcitivityBase>>& activities) {
    const ConfigMgr& tables = Tables();
    for (const auto& [id, row] : tables.dicBLLActivity) {
        if (row.isActive == 0) continue;
        const auto* shared = CommonGameModule::ActivityConfigMgr::I().activityDic.Find(id);
        const std::string season = shared ? shared->uniqueId : std::string();
        for (const int taskId : row.childTask) {
            const auto* activity = activities.Find(id);
            if (!activity || !*activity) {
                Log::Error(Format(
                    "bLLAcitivityBases不包含该活动:{0},请检查：ActivityConstID中的id是否设置正确以及活动是否注册！",
                    id));
                continue;
            }
            const BLLTaskConfig* kind = tables.dicBLLTask.Find(taskId);
            BLLActivityTaskBase* task = kind ? (*activity)->FindTask(TaskType(kind->taskType)) : nullptr;
            if (!task) continue;  // its class is missing, which the activity has said
            TaskRecord* saved = FindTaskData(id, taskId);
            if (saved && ((*saved)->season.empty() || season.empty() || (*saved)->season == season)) {
                task->InitTaskData(*saved);
            } else if (saved) {
                task->InitTask(id, taskId);
                task->InitTaskData(task->TaskData);
                *saved = task->TaskData;
            } else {
                Begin(*task);
                data.bllActivityTaskDatas.push_back(task->TaskData);
            }
            if (!season.empty()) task->TaskData->season = season;
        }
    }
}

}  // namespace Proj_Tavik::Activity
