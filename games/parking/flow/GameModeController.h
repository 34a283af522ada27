#pragma once
#include "framework/core/machines/Fsm.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

class GameModeStateBase;

/// The mode that is played, and its tables. Other modes are chosen by "ChangeGameMode" [mode].
class GameModeController : public Object {
public:
    void Init();
    void Dispose();

    Tavik_MineGameModel GetCurrentMode() const;
    /// Levels beyond a mode's table come round again.
    int GetCurrentLoopId(int id) const;
    int GetBossModeLoopId(int id) const;
    const LevelConfig* GetCurrentLevelConfig() const;
    const VChallengeLevelConfig* GetCurVChallengeConfig() const;
    const ChallengeLevelConfig* GetCurChallengeConfig() const;

private:
    GameModeStateBase* Current() const;
    Ref<GameFramework::Fsm::IFsm<GameModeController>> modeFsm;
};

}  // namespace Proj_Tavik
