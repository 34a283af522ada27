#pragma once
#include "framework/core/games/ControlBase.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/data/ConfigRows.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/rewards/ComRewardData.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct TaskConst {
    enum class TaskType : int {
        ArchiPointTask = 100,
        ComLevelTask,
        RankTask,
        VideoPlayTask,
        SignTask,
        SpecialLvTask,
        GetTreasureTask,
        RaceFirstTask,
        GetSkinTask,
        GetCoinTask,
        ComStickTask,
        CollectFoodTask,
        DrombpuzzleTask,
    };
    enum class TaskState : int { Start, WaitGet, Com };  // open, reached and waiting, claimed
};

/// What the player has done in all his time, and which tasks are claimed.
struct TaskData {
    int archPointV = 0, comulGetCoin = 0, getKeyTimes = 0, getRaceFirstTimes = 0, maxTopRank = 0, signDay = 0,
        comSpecialLvNum = 0, videoPlayTimes = 0, comStickNum = 0, comTimeLmitLevelNum = 0;
    std::vector<int> curGetTaskIds;
    FIELDS(archPointV, comulGetCoin, getKeyTimes, getRaceFirstTimes, maxTopRank, signDay, comSpecialLvNum,
           videoPlayTimes, comStickNum, comTimeLmitLevelNum, curGetTaskIds)
};
class TaskManager : public GameFramework::RecordManager<TaskData> {};

/// Counts what tasks ask for. There is a chain of tasks for each counter, one open at a time. A reached one waits until
/// its prize is claimed; its points lead to chests, which are a chain as well.
class TaskControl : public GameFramework::ControlBase<TaskControl>, public LevelEvents {
public:
    using TaskType = TaskConst::TaskType;
    using TaskState = TaskConst::TaskState;

    void OnInit() override;
    static void RegisterClasses(ClassRegistry& registry);

#define COUNTER(name, field, type)                  \
    int name() const { return taskManager->field; } \
    void Set##name(int value) { Count(taskManager->field, value, TaskType::type); }
    COUNTER(CurComulCoins, comulGetCoin, GetCoinTask)
    COUNTER(GetKeyNum, getKeyTimes, GetTreasureTask)
    COUNTER(GetRaceFirst, getRaceFirstTimes, RaceFirstTask)
    COUNTER(MaxTopRank, maxTopRank, RankTask)  // the best place; 0 none yet
    COUNTER(SignDays, signDay, SignTask)
    COUNTER(ComSpecialLvNum, comSpecialLvNum, SpecialLvTask)
    COUNTER(VideoPlayTimes, videoPlayTimes, VideoPlayTask)
    COUNTER(ComStickNum, comStickNum, ComStickTask)
#undef COUNTER
    int ArchPointV() const { return taskManager->archPointV; }
    /// To be called when what a kind of task counts has changed elsewhere: skins.
    void Recount(TaskType type);
    /// Counts the special levels up to the player's, where none were counted so far.
    void OnPathRead() override;
    void OnNewLevel() override;
    void OnVideo() override { SetVideoPlayTimes(VideoPlayTimes() + 1); }
    void OnSignedIn() override { SetSignDays(SignDays() + 1); }
    void OnPaid(int coins) override;
    void OnSkin() override { Recount(TaskType::GetSkinTask); }

    // --- tasks ---
    static TaskType TypeOf(const TaskConfig& task) { return static_cast<TaskType>(task.TaskID / 1000); }
    /// Whether this game has what a kind of task asks for.
    static bool IsPlayable(TaskType type);
    int CurValue(TaskType type) const;
    TaskState StateOf(const TaskConfig& task) const;
    /// 0 to 1.
    float TaskProV(const TaskConfig& task) const;
    /// The open task of each chain, or the last one of a finished chain: those that wait first, finished ones last.
    std::vector<const TaskConfig*> ShowItemList() const;

    static std::vector<ComRewardData> RewardsOf(const TaskConfig& task);
    /// "Win 5 levels"; the number stands out.
    static std::string TextOf(const TaskConfig& task);
    /// Gives the prize of a task that waits, once; false for any other.
    bool GetReward(const TaskConfig& task, Vec3 pointsFlyFrom);
    Vec3 curArchiPointFlyStartPos;  // of the last claimed task, in the scene

    // --- chests ---
    /// Four of the chain, or what there is. A claimed one makes room when the points have reached the last of them.
    std::vector<const TaskConfig*> ShowBoxes() const;
    /// How far the points lead along those, 0 to 1.
    float ArchPointVPro() const;

    // --- news ---
    /// Something waits to be claimed, or a title is new. The message `Msg::RrfreshTaskRedPointShow` tells the same.
    bool HasNews() const;
    void TellNews() const;
    /// Whether anything waits to be claimed. `taskId`: a task that had no tip yet, else 0; `add` counts it as given.
    bool CheckHaveNeedPopTipTask(int& taskId, bool add);
    void AddHaveComTipTask(int taskId);
    bool CheckHaveComTask(TaskType type) const;

private:
    using Chain = std::vector<const TaskConfig*>;
    static const Chain& ChainOf(TaskType type);
    /// Null where the chain is finished.
    const TaskConfig* OpenTask(TaskType type) const;
    bool IsClaimed(const TaskConfig& task) const;
    Chain Waiting() const;
    size_t FirstBox() const;
    void Count(int& counter, int value, TaskType type);

    GameFramework::SavedRecord<TaskManager> taskManager;
    std::vector<int> haveComTipTaskIds;
};

}  // namespace DrombPuzzle
