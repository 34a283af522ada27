#pragma once
#include "framework/core/GameFrameEntry.h"
#include "framework/core/games/IGameStart.h"
#include "framework/core/games/MineGameLogicModule.h"
#include "framework/core/machines/ProcedureManager.h"

namespace CommonGameModule {

/// What the games' start classes have in common, whatever the game consists of.
class GameStartBase : public GameFramework::IGameStart {
public:
    void InitPatchManager() override { LoadingUIShow(); }
    /// 60 frames a second, one finger, all reports.
    void MnieGameProjectSetting() override;

protected:
    /// Their order is the order in which they are set up and stepped.
    template <class... Controls>
    static void RegisterControls() {
        auto* module = GameFramework::GameFrameEntry::GetModule<GameFramework::MineGameLogicModule>();
        (module->RegisterLogicCtr(Controls::I()), ...);
    }
};

/// Base of a game's start class, which then only lists its controllers. Play begins with the first procedure.
///
///     class GameStart : public GameStartOf<ConfigMgr, ProcedurePreLoad, ProcedureStarGame, ProcedureExitGame>
template <class Tables, class First, class... Others>
class GameStartOf : public GameStartBase {
public:
    void InitConfig(GameFramework::Resources::ResourcesInfo* config) override {
        Tables::SetConfigABRes(config);
        Tables::Instance().Initialize();
        InitConfigOver();
    }
    void RegisterProcedure() override { Machine().Register({New<First>(), New<Others>()...}); }
    void StartGame() override { Machine().template StartProcedure<First>(); }

private:
    static GameFramework::Procedure::ProcedureManager& Machine() {
        return *GameFramework::GameFrameEntry::GetModule<GameFramework::Procedure::ProcedureManager>();
    }
};

}  // namespace CommonGameModule
