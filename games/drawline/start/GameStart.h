#pragma once
#include "common/game/GameStartBase.h"
#include "games/drawline/data/ConfigMgr.h"
#include "games/drawline/start/Procedures.h"

namespace Proj_Quib {

/// Brings the game up: tables, procedures, controllers. A component of the scene "MineGameMain".
class GameStart : public CommonGameModule::GameStartOf<ConfigMgr, Procedure::ProcedurePreLoad,
                                                       Procedure::ProcedureStarGame, Procedure::ProcedureExitGame> {
public:
    void RegisterLogicCtr() override;
};

}  // namespace Proj_Quib
