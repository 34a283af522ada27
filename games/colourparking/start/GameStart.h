#pragma once
#include "common/game/GameStartBase.h"

namespace Proj_Pelk {

/// Brings the game up: loading screen, tables, procedures, controllers. A component of the scene "MineGameMain".
class GameStart : public CommonGameModule::GameStartBase {
public:
    void InitPatchManager() override;
    void InitConfig(GameFramework::Resources::ResourcesInfo* config) override;
    void RegisterProcedure() override;
    void RegisterLogicCtr() override;
    void StartGame() override;

private:
    Routine ShowLoadingUI();
};

}  // namespace Proj_Pelk
