#pragma once
#include "common/game/GameProcedures.h"

namespace Proj_Quib::Procedure {

using CommonGameModule::ProcedureOwner;

/// Starts the statistics, on which special levels and ads depend.
class ProcedurePreLoad : public CommonGameModule::ProcedureBase {
public:
    void OnEnter(ProcedureOwner* fsm) override;
};

/// The game runs; it stays current through all levels and screens.
class ProcedureStarGame : public CommonGameModule::PlayProcedure {
protected:
    void EnterHome() override;
    void ChangeToExit() override;
};

class ProcedureExitGame : public CommonGameModule::ExitProcedure {
public:
    void OnEnter(ProcedureOwner* fsm) override;
};

}  // namespace Proj_Quib::Procedure
