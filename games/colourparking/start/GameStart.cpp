#include "games/colourparking/start/GameStart.h"

#include "framework/ui/TransitionAnima.h"
#include "games/colourparking/controls/CameraControl.h"
#include "games/colourparking/controls/InsertControl.h"
#include "games/colourparking/controls/SkinControl.h"
#include "games/colourparking/controls/SkinLoadHelper.h"
#include "games/colourparking/controls/TimerControl.h"
#include "games/colourparking/controls/TipControl.h"
#include "games/colourparking/controls/UIShowHelper.h"
#include "games/colourparking/flow/LevelControl.h"
#include "games/colourparking/items/ItemManager.h"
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
