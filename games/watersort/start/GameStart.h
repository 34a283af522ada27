#pragma once
#include "common/game/GameStartBase.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/start/Procedures.h"

namespace DrombPuzzle {

/// Brings the water-sort game up: tables, controllers, procedures.
class GameStart : public CommonGameModule::GameStartOf<ConfigMgr, Procedure::ProcedurePreLoad,
                                                       Procedure::ProcedureStarGame, Procedure::ProcedureExitGame> {
public:
    /// Their order is the order in which they are set up and stepped.
    void RegisterLogicCtr() override;
};

}  // namespace DrombPuzzle
