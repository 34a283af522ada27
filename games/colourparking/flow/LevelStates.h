#pragma once
#include "common/game/ListeningState.h"
#include "games/colourparking/data/GameTypes.h"
#include "games/colourparking/data/Messages.h"

namespace Proj_Pelk {

class GameModeStateBase;

/// One state of a level of one mode. Both modes' machines run side by side; "ResetLevelState" brings that of the
/// current mode to Ready and the other one to Wait.
///
///     Ready -> Init -> Start -> Success -> Complete -> Ready of the next level
///                        ^----- Failure (revived)
class LevelStateBase : public CommonGameModule::ListeningState<GameModeStateBase> {
public:
    explicit LevelStateBase(Tavik_MineGameModel mode) : mode(mode) {}
    void OnEnter(Machine* machine) override;

protected:
    const Tavik_MineGameModel mode;

private:
    void OnResetLevelState();
};

class LevelWaitState final : public LevelStateBase {
    using LevelStateBase::LevelStateBase;
};

/// The level can begin.
class LevelReadyState final : public LevelStateBase {
public:
    using LevelStateBase::LevelStateBase;
    void OnEnter(Machine* machine) override;
};

/// The board is built. Levels that play themselves stay here.
class LevelInitState final : public LevelStateBase {
public:
    using LevelStateBase::LevelStateBase;
    void OnEnter(Machine* machine) override;

private:
    void EnterPlay();
    Routine ShowNews();
};

/// The player plays.
class LevelStartState final : public LevelStateBase {
public:
    using LevelStateBase::LevelStateBase;
    void OnEnter(Machine* machine) override;
};

class LevelSuccessState final : public LevelStateBase {
public:
    using LevelStateBase::LevelStateBase;
    void OnEnter(Machine* machine) override;
    void OnLeave(Machine* machine, bool isShutdown) override;

private:
    static void SaveWin();
    Routine ShowVictory();
    int effectId = 0;
};

class LevelFailureState final : public LevelStateBase {
public:
    using LevelStateBase::LevelStateBase;
    void OnEnter(Machine* machine) override;
    void OnLeave(Machine* machine, bool isShutdown) override;

private:
    Routine ShowFailure();
};

/// The player has seen the result and goes on.
class LevelCompleteState final : public LevelStateBase {
public:
    using LevelStateBase::LevelStateBase;
    void OnEnter(Machine* machine) override;

private:
    void StartNextLevel();
};

/// All states of a mode's machine; it begins with `LevelWaitState`.
std::vector<GameFramework::Fsm::FsmState<GameModeStateBase>*> MakeLevelStates(Tavik_MineGameModel mode);

}  // namespace Proj_Pelk
