#pragma once
#include "common/game/LevelStates.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/flow/GameModeController.h"

namespace Proj_Tavik {

/// What differs between the modes.
struct ModeFacts {
    Tavik_MineGameModel mode;
    const char* fsmName;
    const char* report;  // the mode's name in reports; null: it isn't reported
    enum class Loop : int { None, HalfTable, Boss, AutoRun } loop;
    size_t (*rows)();  // of the mode's table
};

/// One mode, with the machine that follows its levels.
class GameModeStateBase : public GameFramework::Fsm::FsmState<GameModeController> {
public:
    using Machine = GameFramework::Fsm::IFsm<GameModeController>;
    explicit GameModeStateBase(const ModeFacts& facts) : facts(facts) {}
    Tavik_MineGameModel Mode() const { return facts.mode; }
    int GetLoopLevelID(int id) const;

    void OnInit(Machine* machine) override;
    void OnEnter(Machine* machine) override;
    void OnLeave(Machine* machine, bool isShutdown) override;
    void OnDestroy(Machine* machine) override;

private:
    void OnChangeGameMode(const Args& args);
    const ModeFacts& facts;
    Ref<Machine> modeFsm;
    Ref<CommonGameModule::LevelMachine> levelFsm;
};

// The machine tells its states apart by their classes.
#define TAVIK_MODE(Name)                            \
    struct Name final : GameModeStateBase {         \
        using GameModeStateBase::GameModeStateBase; \
    };
TAVIK_MODE(NormalModeState)
TAVIK_MODE(ChallengeModeState)
TAVIK_MODE(HardChallengeModeState)
TAVIK_MODE(BossModeState)
TAVIK_MODE(ActivityModeState)
TAVIK_MODE(WeskelModeState)
TAVIK_MODE(TravelModeState)
TAVIK_MODE(BusChallengeState)
TAVIK_MODE(RunningLevelModeState)
#undef TAVIK_MODE

/// Levels beyond a table of that many rows come round again.
struct LevelLoop {
    static int HalfTable(int id, int rows);  // through its second half
    static int Boss(int id, int rows);       // through its second half without the first five
    static int Travel(int id, int rows);
};

}  // namespace Proj_Tavik
