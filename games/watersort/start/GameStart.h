#pragma once
#include "common/game/GameStartBase.h"
#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/start/Procedures.h"

namespace DrombPuzzle {

/// Brings the water-sort game up: tables, controllers (see Features.cpp), procedures.
class GameStart : public CommonGameModule::GameStartOf<ConfigMgr, Procedure::ProcedurePreLoad,
                                                       Procedure::ProcedureStarGame, Procedure::ProcedureExitGame> {
public:
    void RegisterLogicCtr() override;
    using GameStartBase::RegisterControls;
};

}  // namespace DrombPuzzle
