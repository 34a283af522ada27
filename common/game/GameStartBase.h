#pragma once
#include "framework/core/GameFrameEntry.h"
#include "framework/core/IGameStart.h"
#include "framework/core/MineGameLogicModule.h"
#include "framework/core/ProcedureManager.h"

namespace CommonGameModule {

/// Base of the games' start classes, which then only list what the game consists of.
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

}  // namespace CommonGameModule
