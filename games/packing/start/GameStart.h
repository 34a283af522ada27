#pragma once
#include "common/game/GameStartBase.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/start/Procedures.h"

namespace Proj_Sarn {

/// Brings the game up: tables, procedures, controllers. A component of the scene "MineGameMain".
class GameStart : public CommonGameModule::GameStartOf<ConfigMgr, Procedure::ProcedurePreLoad,
                                                       Procedure::ProcedureStarGame, Procedure::ProcedureExitGame> {
public:
    void InitPatchManager() override;
    void RegisterLogicCtr() override;

private:
    Routine OpenLoadingUI();
};

}  // namespace Proj_Sarn
