#pragma once
#include "common/game/LevelStates.h"

namespace Proj_Tavik {

class GameModeStateBase;
using CommonGameModule::LevelState;

/// A state in which the modes differ.
class LevelStateBase : public CommonGameModule::LevelStateBase {
public:
    LevelStateBase(GameModeStateBase& mode, LevelState kind) : CommonGameModule::LevelStateBase(kind), mode(mode) {}

protected:
    GameModeStateBase& mode;  // the one that has this state's machine
};

/// The player has seen the result and goes on.
class LevelCompleteState final : public LevelStateBase {
public:
    explicit LevelCompleteState(GameModeStateBase& mode) : LevelStateBase(mode, LevelState::Complete) {}
    void OnEnter(Machine* machine) override;

private:
    void GoOn();
};

}  // namespace Proj_Tavik
