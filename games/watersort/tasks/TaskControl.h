#pragma once
#include "framework/core/ControlBase.h"

namespace DrombPuzzle {

struct TaskConst {
    enum class TaskType : int {
        ArchiPointTask = 100, ComLevelTask, RankTask, VideoPlayTask, SignTask, SpecialLvTask, GetTreasureTask,
        RaceFirstTask, GetSkinTask, GetCoinTask, ComStickTask, CollectFoodTask, DrombpuzzleTask,
    };
    enum class TaskState : int { Start, WaitGet, Com };
};

/// The achievement tasks and what they count. Counts within one run only, and offers no tasks yet.
class TaskControl : public GameFramework::ControlBase<TaskControl> {
public:
#define COUNTER(name)                          \
    int name() const { return counts.name; }   \
    void Set##name(int value) { counts.name = value; }
    COUNTER(ArchPointV)
    COUNTER(CurComulCoins)
    COUNTER(GetKeyNum)
    COUNTER(GetRaceFirst)
    COUNTER(MaxTopRank)
    COUNTER(SignDays)
    COUNTER(ComSpecialLvNum)
    COUNTER(VideoPlayTimes)
    COUNTER(ComStickNum)
    COUNTER(ComTimeLmitLevelNum)
#undef COUNTER

    bool CheckHaveComTask(TaskConst::TaskType) const { return false; }
    /// Whether a reached task waits for its tip, and which.
    bool CheckHaveNeedPopTipTask(int& taskId, bool /*add*/) { return taskId = 0, false; }
    void AddHaveComTipTask(int /*taskId*/) {}

private:
    struct {
        int ArchPointV, CurComulCoins, GetKeyNum, GetRaceFirst, MaxTopRank, SignDays, ComSpecialLvNum, VideoPlayTimes,
            ComStickNum, ComTimeLmitLevelNum;
    } counts{};
};

}  // namespace DrombPuzzle
