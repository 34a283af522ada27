#pragma once
#include "common/game/LevelStates.h"
#include "games/colourparking/data/GameTypes.h"

namespace Proj_Pelk {

using CommonGameModule::LevelState;
using CommonGameModule::LevelStateBase;

/// The board is built. Levels that play themselves stay here.
class LevelInitState final : public LevelStateBase {
public:
    explicit LevelInitState(Tavik_MineGameModel mode) : LevelStateBase(LevelState::InitState), mode(mode) {}
    void OnEnter(Machine* machine) override;

private:
    void EnterPlay();
    Routine ShowNews();
    const Tavik_MineGameModel mode;
};

class LevelSuccessState final : public LevelStateBase {
public:
    LevelSuccessState() : LevelStateBase(LevelState::SuccessState) {}
    void OnEnter(Machine* machine) override;
    void OnLeave(Machine* machine, bool isShutdown) override;

private:
    static void SaveWin();
    Routine ShowVictory();
    int effectId = 0;
};

class LevelFailureState final : public LevelStateBase {
public:
    LevelFailureState() : LevelStateBase(LevelState::FailuerState) {}
    void OnEnter(Machine* machine) override;
    void OnLeave(Machine* machine, bool isShutdown) override;

private:
    Routine ShowFailure();
};

/// The player has seen the result and goes on.
class LevelCompleteState final : public LevelStateBase {
public:
    LevelCompleteState() : LevelStateBase(LevelState::Complete) {}
    void OnEnter(Machine* machine) override;

private:
    void StartNextLevel();
};

/// What the machine of a mode has of its own.
std::vector<LevelStateBase*> MakeLevelStates(Tavik_MineGameModel mode);

}  // namespace Proj_Pelk
