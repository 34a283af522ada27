#include "games/colourparking/start/GameStart.h"

#include "framework/ui/TransitionAnima.h"
#include "games/colourparking/flow/InsertControl.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/luckybag/TimerControl.h"
#include "games/colourparking/skins/SkinControl.h"
#include "games/colourparking/street/CameraControl.h"
#include "games/colourparking/street/SkinLoadHelper.h"
#include "games/colourparking/street/TipControl.h"
#include "games/colourparking/toolkit/ItemControl.h"
#include "games/colourparking/toolkit/UIShowHelper.h"
#include "shell/widgets/DynamicItemPool.h"

using namespace GameFramework;

namespace Proj_Pelk {

void GameStart::InitPatchManager() { scope.Start(ShowLoadingUI()); }

Routine GameStart::ShowLoadingUI() {
    TransitionAnima::I().Show();
    CLog::Log("OpenLoadingUI");
    if (Ref<BaseUI> loading = UIShowHelper::Show("LoadingUI")) co_await loading->Await();
    LoadingUIShow();
}

void GameStart::RegisterLogicCtr() {
    RegisterControls<CameraControl, DynamicItemPool, LevelControl, ItemControl, TimerControl, SkinControl,
                     SkinLoadHelper, InsertControl, TipControl>();
}

}  // namespace Proj_Pelk
