#include "games/parking/seasons/BLLAcitivityBase.h"

#include "engine/base/ClassRegistry.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/ConfigMgr.h"

namespace Proj_Tavik::Activity {

namespace {

/// What is logged when somebody asks for a part that the activity lacks.
const char* LacksText(TaskType type) {
    switch (type) {
        case TaskType::SignUp: return "活动{0} 不包含登录的内容";
        case TaskType::ChallengeLevel: return "活动{0} 不包含挑战关卡的内容";
        case TaskType::Collect: return "活动{0}";
        case TaskType::RoadTrip: return nullptr;
    }
    return nullptr;
}

}  // namespace

BLLActivityTaskBase* GetActivityTaskBaseById(int taskId) {
    const BLLTaskConfig* row = Tables().dicBLLTask.Find(taskId);
    const ClassInfo* info = row ? ClassRegistry::I().Find("Proj_Tavik.Activity." + row->className) : nullptr;
    Object* made = info && info->create ? info->create() : nullptr;
    auto* task = dynamic_cast<BLLActivityTaskBase*>(made);
    if (made && !task) DestroyNow(made);
    return task;
}

BLLAcitivityBase::~BLLAcitivityBase() {
    for (const auto& [type, task] : taskList) DestroyNow(task);
}

void BLLAcitivityBase::InitTaskList(const BLLActivityConfig& row) {
    for (const int taskId : row.childTask) {
        BLLActivityTaskBase* task = GetActivityTaskBaseById(taskId);
        if (!task || taskList.Has(task->taskType())) {
            Log::Error(Format("Activity {0} can't have the task {1}", row.id, taskId));
            if (task) DestroyNow(task);
            continue;
        }
        task->InitTask(row.id, taskId);
        taskList.Add(task->taskType(), task);
    }
}

BLLActivityTaskBase* BLLAcitivityBase::FindTask(TaskType type) const {
    const auto* task = taskList.Find(type);
    return task ? task->Get() : nullptr;
}

BLLActivityTaskBase& BLLAcitivityBase::Task(TaskType type) {
    if (BLLActivityTaskBase* task = FindTask(type)) return *task;
    if (const char* text = LacksText(type)) CLog::LogByColor(1, 0, 0, 1, Format(text, activityId));
    return none;
}

void BLLAcitivityBase::LoginDateRefresh() {
    if (BLLActivityTaskBase* signUp = FindTask(TaskType::SignUp)) signUp->LoginDateRefresh();
}

}  // namespace Proj_Tavik::Activity
