#pragma once
#include "framework/core/IGameStart.h"

namespace DrombPuzzle {

/// Brings the water-sort game up: tables, controllers, procedures.
class GameStart : public GameFramework::IGameStart {
public:
    void InitPatchManager() override;
    void InitConfig(GameFramework::Resources::ResourcesInfo* config) override;
    void MnieGameProjectSetting() override;
    void RegisterProcedure() override;
    /// Their order is the order in which they are set up and stepped.
    void RegisterLogicCtr() override;
    void StartGame() override;
};

}  // namespace DrombPuzzle
