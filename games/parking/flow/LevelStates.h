#pragma once
#include "common/game/ListeningState.h"
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

class GameModeStateBase;

enum class LevelState : int { WaitState, ReadyState, InitState, StartState, SuccessState, FailuerState, Complete };

/// One state of a level of one mode. Nine machines run side by side; "ResetLevelState" brings that of the current mode
/// to Ready and all others to Wait.
///
///     Ready -> Init -> Start -> Success -> Complete -> Ready of the next level
///                        ^----- Failure (revived)
class LevelStateBase : public CommonGameModule::ListeningState<GameModeStateBase> {
public:
    LevelStateBase(Tavik_MineGameModel mode, LevelState state) : mode(mode), state(state) {}
    Tavik_MineGameModel Mode() const { return mode; }
    LevelState State() const { return state; }
    void OnEnter(Machine* machine) override;

protected:
    const Tavik_MineGameModel mode;

private:
    void OnResetLevelState();
    const LevelState state;
};

class LevelWaitState final : public LevelStateBase {
public:
    explicit LevelWaitState(Tavik_MineGameModel mode) : LevelStateBase(mode, LevelState::WaitState) {}
};

/// The level can begin. The city begins at once.
class LevelReadyState final : public LevelStateBase {
public:
    explicit LevelReadyState(Tavik_MineGameModel mode) : LevelStateBase(mode, LevelState::ReadyState) {}
    void OnEnter(Machine* machine) override;
};

/// The player plays.
class LevelStartState final : public LevelStateBase {
public:
    explicit LevelStartState(Tavik_MineGameModel mode) : LevelStateBase(mode, LevelState::StartState) {}
    void OnEnter(Machine* machine) override;
};

/// The player has seen the result and goes on.
class LevelCompleteState final : public LevelStateBase {
public:
    explicit LevelCompleteState(Tavik_MineGameModel mode) : LevelStateBase(mode, LevelState::Complete) {}
    void OnEnter(Machine* machine) override;

private:
    void OnPopUpsDone();
};

/// All states of a mode's machine; it begins with `LevelWaitState`.
std::vector<GameFramework::Fsm::FsmState<GameModeStateBase>*> MakeLevelStates(Tavik_MineGameModel mode);

}  // namespace Proj_Tavik
