#pragma once
#include "common/game/GameProcedures.h"

namespace Proj_Pelk::Procedure {

using CommonGameModule::ProcedureOwner;

/// Loads what the first screen needs.
class ProcedurePreLoad : public CommonGameModule::ProcedureBase {
public:
    void OnEnter(ProcedureOwner* fsm) override;
};

/// The game runs; it stays current through all levels and screens.
class ProcedureStarGame : public CommonGameModule::PlayProcedure {
protected:
    void EnterHome() override;
    void ChangeToExit() override;
    std::optional<GameFramework::MineGameModel> StartModel() const override { return std::nullopt; }
};

class ProcedureExitGame : public CommonGameModule::ExitProcedure {
public:
    void OnEnter(ProcedureOwner* fsm) override;
};

}  // namespace Proj_Pelk::Procedure
