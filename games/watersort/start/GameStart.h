#pragma once
#include "common/game/GameStartBase.h"

namespace DrombPuzzle {

/// Brings the water-sort game up: tables, controllers, procedures.
class GameStart : public CommonGameModule::GameStartBase {
public:
    void InitConfig(GameFramework::Resources::ResourcesInfo* config) override;
    void RegisterProcedure() override;
    /// Their order is the order in which they are set up and stepped.
    void RegisterLogicCtr() override;
    void StartGame() override;
};

}  // namespace DrombPuzzle
