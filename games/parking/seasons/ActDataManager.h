#pragma once
#include "framework/data/DataManagerBase.h"
#include "games/parking/seasons/BLLAcitivityBase.h"

namespace Proj_Tavik::Activity {

/// Keeps what the player did in seasonal activities.
class ActDataManager : public GameFramework::RecordManager<ActData> {
public:
    const std::vector<TaskRecord>& bLLActivityTaskDataBases() const { return data.bllActivityTaskDatas; }
    /// Gives each task its record: the saved one, one of an earlier version, or a new one. A new season begins anew.
    void InitActivityData(const OrderedMap<int, Ref<BLLAcitivityBase>>& activities);

private:
    TaskRecord* FindTaskData(int activityId, int taskId);
    const ActRecordData* FindActRecord(int activityId) const;
    void Begin(BLLActivityTaskBase& task) const;
};

}  // namespace Proj_Tavik::Activity
