#pragma once
#include "common/game/GameStartBase.h"
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/start/Procedures.h"

namespace Proj_Tavik {

/// Brings the game up behind its loading screen: tables, procedures, controllers. A component of the scene
/// "MineGameMain".
class GameStart : public CommonGameModule::GameStartOf<ConfigMgr, Procedure::ProcedurePreLoad,
                                                       Procedure::ProcedureStarGame, Procedure::ProcedureExitGame> {
public:
    void InitPatchManager() override;
    void MnieGameProjectSetting() override;
    void RegisterLogicCtr() override;

private:
    Routine OpenLoadingUI();
};

}  // namespace Proj_Tavik
