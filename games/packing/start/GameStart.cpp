#include "games/packing/start/GameStart.h"

#include "framework/ui/TransitionAnima.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/helpers/PoolControl.h"
#include "games/packing/level/LevelControl.h"
#include "games/packing/ranking/RankControl.h"
#include "games/packing/start/Procedures.h"
#include "games/packing/start/UIControl.h"

namespace Proj_Sarn {

void GameStart::InitPatchManager() { StartRoutine(OpenLoadingUI()); }

Routine GameStart::OpenLoadingUI() {
    GameFramework::TransitionAnima::I().Show();
    Log::Info("OpenLoadingUI");
    co_await NextFrame();
    LoadingUIShow();
}

void GameStart::InitConfig(GameFramework::Resources::ResourcesInfo* config) { ReadTables<ConfigMgr>(config); }

void GameStart::RegisterProcedure() {
    using namespace Procedure;
    RegisterProcedures<ProcedurePreLoad, ProcedureStarGame, ProcedureExitGame>();
}

void GameStart::RegisterLogicCtr() {
    RegisterControls<LevelControl, UIControl, ProcessControl, PoolControl, RankControl>();
    ProcessControl::I().InitProcedure();  // the others ask for it as soon as they are set up
}

void GameStart::StartGame() { StartWith<Procedure::ProcedurePreLoad>(); }

}  // namespace Proj_Sarn
