#include "games/parking/start/GameStart.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/tools/BigNumExtension.h"
#include "framework/ui/TransitionAnima.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/city/BuffControl.h"
#include "games/parking/city/BuildAreaControl.h"
#include "games/parking/city/DecorateControl.h"
#include "games/parking/city/PlayerControl.h"
#include "games/parking/city/StimulateVideoControl.h"
#include "games/parking/cityguide/GuideSystem.h"
#include "games/parking/data/Messages.h"
#include "games/parking/data/ProcessControl.h"
#include "games/parking/data/UIShowHelper.h"
#include "games/parking/days/GameTaskC.h"
#include "games/parking/draw/LuckyDrawControl.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/race/RaceControl.h"
#include "games/parking/ranks/RankControl.h"
#include "games/parking/street/SkinLoadHelper.h"
#include "games/parking/toolkit/TipControl.h"
#include "games/parking/travel/TravelControl.h"
#include "shell/widgets/DynamicItemPool.h"

namespace Proj_Tavik {

using GameFramework::MsgDispatcher;

void GameStart::InitPatchManager() { scope.Start(OpenLoadingUI()); }

Routine GameStart::OpenLoadingUI() {
    GameFramework::TransitionAnima::I().Show();
    Log::Info("OpenLoadingUI");
    if (auto* loading = UIModuleHelp::Open("Tavik_LoadingUI", {true})) co_await loading->Await();
    MsgDispatcher::SendMessage(Msg::LoadingProgress, {0.1f});
    LoadingUIShow();
}

void GameStart::MnieGameProjectSetting() {
    GameStartBase::MnieGameProjectSetting();
    BigNumExtension::SetBigNumSymbol(Tables().GetLargNum());
}

void GameStart::RegisterLogicCtr() {
    RegisterControls<DynamicItemPool, LevelControl, BuffControl, StimulateVideoControl, BuildAreaControl,
                     DecorateControl, TipControl, GuideSystem, Player::PlayerControl>();
    RegisterControls<RaceControl, ItemControl, GameTaskC, CollectKeyControl, RankControl, TravelControl,
                     SkinLoadHelper>();
    ProcessControl::I().InitProcess();
    RegisterControls<LuckyDrawControl>();
}

}  // namespace Proj_Tavik
