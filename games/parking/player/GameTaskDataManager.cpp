#include "games/parking/player/GameTaskDataManager.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeModule.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"
#include "framework/tools/RandomHelper.h"
#include "games/parking/data/Messages.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"

using namespace GameFramework;

namespace Proj_Tavik {

namespace {

constexpr size_t Slots = 3;

double Now() { return double(GameFrameEntry::GetModule<TimeModule>()->GetNowTimeLong()); }

int TakeRandom(std::vector<int>& candidates) {
    if (candidates.empty()) return 1;
    const int id = RandomHelper::Random(candidates);
    std::erase(candidates, id);
    return id;
}

}  // namespace

int GameTask::LeftTimer() const { return int(std::clamp(refreshTimer - Now(), -1e9, 1e9)); }

void GameTaskDataManager::OnInit() {
    taskCount = int(Tables().dicGameTask.Count());
    UpdataData(false);
}

/// Also where a login brings another player, who may be new.
void GameTaskDataManager::UpdateDataCallBack(const std::string& json) {
    RecordManager::UpdateDataCallBack(json);
    if (data.gameTasks.size() != Slots) MakeTasks();
}

void GameTaskDataManager::MakeTasks() {
    std::vector<int> candidates(size_t(std::max(0, taskCount)));
    std::iota(candidates.begin(), candidates.end(), 1);
    data = {};
    for (size_t slot = 0; slot < Slots; ++slot)
        data.gameTasks.push_back({.taskID = TakeRandom(candidates), .refreshTimer = Now()});
    OnSave();
}

void GameTaskDataManager::AddTaskProgress(TaskTp type, int amount) {
    const GameTaskConfig* row = Tables().dicGameTask.Find(int(type));
    for (GameTask& task : data.gameTasks) {
        if (task.taskID != int(type) || !row) continue;
        const int before = task.taskProgress;
        task.taskProgress = int(std::min(int64_t(before) + amount, int64_t(row->target)));
        CLog::LogByColor(0, 1, 0, 1, Format("开始刷新任务进度：{0}", task.taskProgress));
        if (before < row->target)
            ReportMediator::ReportActivitySuccess("gameTask", ToText(task.taskID), before, task.taskProgress);
        DataManagerPool::SaveSoon();
    }
    MsgDispatcher::SendMessage(Msg::RefreshCityRp);
}

void GameTaskDataManager::FinishTask(int taskId, bool withWait) {
    std::vector<int> candidates;
    for (int id = 1; id <= taskCount; ++id) {
        const bool runs = std::any_of(data.gameTasks.begin(), data.gameTasks.end(),
                                      [id](const GameTask& task) { return task.taskID == id; });
        const bool possible = id != int(TaskTp::UnlockNewSkin) || !Skins().IsUnlockAll();
        if (!runs && possible) candidates.push_back(id);
    }
    static constexpr ConstantConfig::Id waits[Slots] = {ConstantConfig::TaskWait1, ConstantConfig::TaskWait2,
                                                        ConstantConfig::TaskWait3};
    int* const shown[Slots] = {&data.beforeProgress1, &data.beforeProgress2, &data.beforeProgress3};
    for (size_t slot = 0; slot < data.gameTasks.size(); ++slot) {
        if (data.gameTasks[slot].taskID != taskId) continue;
        const int wait = withWait ? Tables().Constant(waits[slot], 0) : 0;
        data.gameTasks[slot] = {.taskID = TakeRandom(candidates), .refreshTimer = Now() + wait};
        *shown[slot] = 0;
        break;
    }
    OnSave();
}

void GameTaskDataManager::ResetTaskTimer(int taskId) {
    for (GameTask& task : data.gameTasks)
        if (task.taskID == taskId) task.refreshTimer = Now();
    OnSave();
}

}  // namespace Proj_Tavik
