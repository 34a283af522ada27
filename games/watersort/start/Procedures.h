#pragma once
#include "common/game/GameProcedures.h"
#include "framework/core/time/NormalTimeHelper.h"

namespace DrombPuzzle::Procedure {

using GameFramework::NormalTimeHelper;
using GameFramework::TimeType;
using GameFramework::Procedure::ProcedureBase;
using GameFramework::Procedure::ProcedureOwner;

/// Loads the background before the home screen shows, but waits a second at most.
class ProcedurePreLoad : public ProcedureBase {
public:
    void OnInit(ProcedureOwner* fsm) override;
    void OnEnter(ProcedureOwner* fsm) override;
    void OnLeave(ProcedureOwner* fsm, bool isShutdown) override;

private:
    void WarmPool();
    void EnterStartGame();

    Ref<ProcedureOwner> machine;
    NormalTimeHelper preloadTimer{TimeType::SecTimeCount, 1};
    bool isPreloadOver = false;
};

/// The game runs; it stays current through all levels and screens.
class ProcedureStarGame : public CommonGameModule::PlayProcedure {
protected:
    void EnterHome() override;
    void ChangeToExit() override;
    std::optional<GameFramework::MineGameModel> StartModel() const override {
        return GameFramework::MineGameModel::None;
    }

private:
    Routine LeaveWithoutHome();
};

class ProcedureExitGame : public CommonGameModule::ExitProcedure {};

}  // namespace DrombPuzzle::Procedure
