#pragma once
#include "framework/core/machines/ProcedureManager.h"
#include "framework/core/settings/AppSetting.h"

namespace CommonGameModule {

using GameFramework::Procedure::ProcedureBase;
using GameFramework::Procedure::ProcedureOwner;

/// Base of the procedure in which a game runs; it stays current through all levels and screens. It counts the time
/// played, and goes over to the game's exit procedure when the player chooses another game.
class PlayProcedure : public ProcedureBase {
public:
    void OnInit(ProcedureOwner* fsm) override;
    void OnEnter(ProcedureOwner* fsm) override;
    void OnLeave(ProcedureOwner* fsm, bool isShutdown) override;

protected:
    /// Opens what the player sees first.
    virtual void EnterHome() = 0;
    virtual void ChangeToExit() = 0;
    /// Named in the reports of time played; none where the game's modes tell it themselves.
    virtual std::optional<GameFramework::MineGameModel> StartModel() const {
        return GameFramework::MineGameModel::LevelModel;
    }

    Ref<ProcedureOwner> machine;

private:
    void ReportPlayTime(int seconds);
    void OnReadyExitGame();
    int playTimeTimerId = -1;
};

/// Another game was chosen: says that this one may end, which saves it.
class ExitProcedure : public ProcedureBase {
public:
    void OnEnter(ProcedureOwner* fsm) override;
};

}  // namespace CommonGameModule
