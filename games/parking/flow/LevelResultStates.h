#pragma once
#include "games/parking/flow/LevelStates.h"

namespace Proj_Tavik {

/// The level is won: a cover, then the result screen of the mode.
class LevelSuccessState final : public LevelStateBase {
public:
    explicit LevelSuccessState(GameModeStateBase& mode) : LevelStateBase(mode, LevelState::SuccessState) {}
    void OnEnter(Machine* machine) override;
    void OnLeave(Machine* machine, bool isShutdown) override;

private:
    Routine ShowSuccessResult();
    void ShowResultCover(bool show);
    bool covered = false;
    int resultEffectId = 0;
};

/// The level is lost: a cover, then a screen that offers another chance.
class LevelFailureState final : public LevelStateBase {
public:
    explicit LevelFailureState(GameModeStateBase& mode) : LevelStateBase(mode, LevelState::FailuerState) {}
    void OnEnter(Machine* machine) override;
    void OnLeave(Machine* machine, bool isShutdown) override;

private:
    Routine ShowFailResult();
    void ShowResultCover(bool show);
    bool covered = false;
};

}  // namespace Proj_Tavik
