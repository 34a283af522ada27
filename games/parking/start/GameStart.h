#pragma once
#include "common/game/GameStartBase.h"

namespace Proj_Tavik {

/// Brings the game up behind its loading screen: tables, procedures, controllers. A component of the scene
/// "MineGameMain".
class GameStart : public CommonGameModule::GameStartBase {
public:
    void InitPatchManager() override;
    void InitConfig(GameFramework::Resources::ResourcesInfo* config) override;
    void MnieGameProjectSetting() override;
    void RegisterProcedure() override;
    void RegisterLogicCtr() override;
    void StartGame() override;

private:
    Routine OpenLoadingUI();
};

}  // namespace Proj_Tavik
