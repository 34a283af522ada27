#pragma once
#include "common/game/GameStartBase.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/start/Procedures.h"

namespace Proj_Pelk {

/// Brings the game up: loading screen, tables, procedures, controllers. A component of the scene "MineGameMain".
class GameStart : public CommonGameModule::GameStartOf<ConfigMgr, Procedure::ProcedurePreLoad,
                                                       Procedure::ProcedureStarGame, Procedure::ProcedureExitGame> {
public:
    void InitPatchManager() override;
    void RegisterLogicCtr() override;

private:
    Routine ShowLoadingUI();
};

}  // namespace Proj_Pelk
