#include "games/packing/start/GameStart.h"

#include "framework/ui/TransitionAnima.h"
#include "games/packing/data/ProcessControl.h"
#include "games/packing/flow/LevelControl.h"
#include "games/packing/helpers/PoolControl.h"
#include "games/packing/helpers/UIControl.h"
#include "games/packing/ranking/RankControl.h"

namespace Proj_Sarn {

void GameStart::InitPatchManager() { StartRoutine(OpenLoadingUI()); }

Routine GameStart::OpenLoadingUI() {
    GameFramework::TransitionAnima::I().Show();
    Log::Info("OpenLoadingUI");
    co_await NextFrame();
    LoadingUIShow();
}

void GameStart::RegisterLogicCtr() {
    RegisterControls<LevelControl, UIControl, ProcessControl, PoolControl, RankControl>();
    ProcessControl::I().InitProcedure();  // the others ask for it as soon as they are set up
}

}  // namespace Proj_Sarn
