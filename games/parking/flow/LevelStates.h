#pragma once
#include "common/game/LevelStates.h"
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

using CommonGameModule::LevelState;

/// A state in which the modes differ.
class LevelStateBase : public CommonGameModule::LevelStateBase {
public:
    LevelStateBase(Tavik_MineGameModel mode, LevelState kind) : CommonGameModule::LevelStateBase(kind), mode(mode) {}

protected:
    const Tavik_MineGameModel mode;
};

/// The player has seen the result and goes on.
class LevelCompleteState final : public LevelStateBase {
public:
    explicit LevelCompleteState(Tavik_MineGameModel mode) : LevelStateBase(mode, LevelState::Complete) {}
    void OnEnter(Machine* machine) override;

private:
    void OnPopUpsDone();
};

/// What the machine of a mode has of its own.
std::vector<CommonGameModule::LevelStateBase*> MakeLevelStates(Tavik_MineGameModel mode);

}  // namespace Proj_Tavik
