#pragma once
#include "common/game/GameStartBase.h"

namespace Proj_Sarn {

/// Brings the game up: tables, procedures, controllers. A component of the scene "MineGameMain".
class GameStart : public CommonGameModule::GameStartBase {
public:
    void InitPatchManager() override;
    void InitConfig(GameFramework::Resources::ResourcesInfo* config) override;
    void RegisterProcedure() override;
    void RegisterLogicCtr() override;
    void StartGame() override;

private:
    Routine OpenLoadingUI();
};

}  // namespace Proj_Sarn
