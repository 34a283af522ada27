#pragma once
#include "common/game/GameProcedures.h"

namespace Proj_Tavik::Procedure {

using CommonGameModule::ProcedureOwner;

/// Starts what counts and schedules: statistics, activities.
class ProcedurePreLoad : public CommonGameModule::ProcedureBase {
public:
    void OnEnter(ProcedureOwner* fsm) override;
};

/// The game runs; it stays current through all levels and screens. It loads the street while the loading screen fills
/// its bar; that one starts the first level.
class ProcedureStarGame : public CommonGameModule::PlayProcedure {
protected:
    void EnterHome() override;
    void ChangeToExit() override;
    std::optional<GameFramework::MineGameModel> StartModel() const override { return std::nullopt; }

private:
    Routine Start();
    void OnGameSceneLoaded();
    void OnCityLoaded();
};

class ProcedureExitGame : public CommonGameModule::ExitProcedure {};

}  // namespace Proj_Tavik::Procedure
