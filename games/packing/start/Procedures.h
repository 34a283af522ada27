#pragma once
#include "common/game/GameProcedures.h"

namespace Proj_Sarn::Procedure {

using CommonGameModule::ProcedureOwner;

/// Shows the loading screen, which follows the first level's load.
class ProcedurePreLoad : public CommonGameModule::ProcedureBase {
public:
    void OnEnter(ProcedureOwner* fsm) override;
};

/// The game runs; it stays current through all levels and screens.
class ProcedureStarGame : public CommonGameModule::PlayProcedure {
protected:
    void EnterHome() override;
    void ChangeToExit() override;

private:
    Routine SceneLoaded();
};

class ProcedureExitGame : public CommonGameModule::ExitProcedure {};

}  // namespace Proj_Sarn::Procedure
