#pragma once
#include "common/game/GameStartBase.h"

namespace Proj_Quib {

/// Brings the game up: tables, procedures, controllers. A component of the scene "MineGameMain".
class GameStart : public CommonGameModule::GameStartBase {
public:
    void InitConfig(GameFramework::Resources::ResourcesInfo* config) override;
    void RegisterProcedure() override;
    void RegisterLogicCtr() override;
    void StartGame() override;
};

}  // namespace Proj_Quib
