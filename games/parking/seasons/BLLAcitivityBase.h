#pragma once
#include "common/activities/ActivityBase.h"
#include "games/parking/data/MetaRows.h"
#include "games/parking/seasons/ActivityTasks.h"

namespace Proj_Tavik::Activity {

/// A seasonal activity: one of the shared ones that has tasks, at most one of each kind.
class BLLAcitivityBase : public CommonGameModule::ActivityBase {
public:
    ~BLLAcitivityBase() override;
    void InitTaskList(const BLLActivityConfig& row);
    /// Where it has none of that kind, one that answers "no" to everything.
    BLLActivityTaskBase& Task(TaskType type);
    BLLActivityTaskBase* FindTask(TaskType type) const;
    /// Once a second while it runs.
    void LoginDateRefresh();

private:
    OrderedMap<TaskType, Ref<BLLActivityTaskBase>> taskList;
    BLLActivityTaskBase none;
};

class CircusActivity : public BLLAcitivityBase {};
class RoadCollectActivity : public BLLAcitivityBase {
public:
    bool HasNotice() const override { return true; }  // its entry counts down by itself
};

/// By the class that the task's row names; null where there is none of that name.
BLLActivityTaskBase* GetActivityTaskBaseById(int taskId);

}  // namespace Proj_Tavik::Activity
