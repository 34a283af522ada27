#pragma once
#include "framework/core/GameFrameEntry.h"
#include "framework/core/IGameStart.h"
#include "framework/core/MineGameLogicModule.h"
#include "framework/core/ProcedureManager.h"

namespace CommonGameModule {

/// What the games' start classes have in common; see `GameStartOf`.
class GameStartBase : public GameFramework::IGameStart {
public:
    void InitPatchManager() override { LoadingUIShow(); }
    /// 60 frames a second, one finger, all reports.
    void MnieGameProjectSetting() override;

protected:
    /// Reads the game's tables and lets the start go on.
    template <class Tables>
    void ReadTables(GameFramework::Resources::ResourcesInfo* config) {
        Tables::SetConfigABRes(config);
        Tables::Instance().Initialize();
        InitConfigOver();
    }
    /// Their order is the order in which they are set up and stepped.
    template <class... Controls>
    static void RegisterControls() {
        auto* module = GameFramework::GameFrameEntry::GetModule<GameFramework::MineGameLogicModule>();
        (module->RegisterLogicCtr(Controls::I()), ...);
    }
    template <class... Procedures>
    static void RegisterProcedures() {
        Machine().Register({New<Procedures>()...});
    }
    template <class Procedure>
    static void StartWith() {
        Machine().template StartProcedure<Procedure>();
    }

private:
    static GameFramework::Procedure::ProcedureManager& Machine() {
        return *GameFramework::GameFrameEntry::GetModule<GameFramework::Procedure::ProcedureManager>();
    }
};

/// Base of a game's start class, which then only lists its controllers. Play begins with the first procedure.
///
///     class GameStart : public GameStartOf<ConfigMgr, ProcedurePreLoad, ProcedureStarGame, ProcedureExitGame>
template <class Tables, class First, class... Others>
class GameStartOf : public GameStartBase {
public:
    void InitConfig(GameFramework::Resources::ResourcesInfo* config) override { ReadTables<Tables>(config); }
    void RegisterProcedure() override { RegisterProcedures<First, Others...>(); }
    void StartGame() override { StartWith<First>(); }
};

}  // namespace CommonGameModule
