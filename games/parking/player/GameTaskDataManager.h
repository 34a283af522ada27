#pragma once
#include "framework/data/DataManagerBase.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/data/SaveRecords.h"

namespace Proj_Tavik {

/// Three small tasks at a time; one that was paid out makes room for another.
class GameTaskDataManager : public GameFramework::RecordManager<GameTaskGroup> {
public:
    GameTaskGroup& gameTaskGroup = data;
    int taskCount = 0;

    void AddTaskProgress(TaskTp type, int amount);
    /// The next one is offered after a wait, or at once.
    void FinishTask(int taskId, bool withWait = true);
    /// Its wait ends now.
    void ResetTaskTimer(int taskId);

    void OnInit() override;
    void UpdateDataCallBack(const std::string& json) override;

private:
    void MakeTasks();
};

}  // namespace Proj_Tavik
