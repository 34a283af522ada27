#pragma once
#include "framework/core/ProcedureManager.h"
#include "games/watersort/data/NormalTimeHelper.h"

namespace DrombPuzzle::Procedure {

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
class ProcedureStarGame : public ProcedureBase {
public:
    void OnInit(ProcedureOwner* fsm) override;
    void OnEnter(ProcedureOwner* fsm) override;
    void OnLeave(ProcedureOwner* fsm, bool isShutdown) override;

private:
    void EnterHome();
    Routine LeaveWithoutHome();
    void ReportPlayTime(int seconds);
    void OnReadyExitGame();

    Ref<ProcedureOwner> machine;
    int playTimeTimerId = -1;
};

/// Another game was chosen: saves, and says that this one may end.
class ProcedureExitGame : public ProcedureBase {
public:
    void OnEnter(ProcedureOwner* fsm) override;
};

}  // namespace DrombPuzzle::Procedure
