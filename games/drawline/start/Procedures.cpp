#include "games/drawline/start/Procedures.h"

#include "common/statistics/GameStatisticsControl.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/data/audio/UIAudioManager.h"
#include "framework/data/effects/EffectModule.h"
#include "framework/ui/TransitionAnima.h"
#include "games/drawline/data/Effects.h"
#include "games/drawline/data/Sounds.h"
#include "games/drawline/flow/LevelControl.h"
#include "games/drawline/items/ItemManager.h"
#include "games/drawline/start/DebugCommands.h"

using namespace GameFramework;

namespace Proj_Quib::Procedure {

void ProcedurePreLoad::OnEnter(ProcedureOwner* fsm) {
    ProcedureBase::OnEnter(fsm);
    CommonGameModule::GameStatisticsControl::I().OnInit();
    Item::ItemManager::TellCoins();  // the coins and what the statistics know of them are saved at different times
    Log::Info("预加载完成");
    ChangeState<ProcedureStarGame>(fsm);
}

void ProcedureStarGame::EnterHome() {
    // Shown once out of sight, so that the first burst and the first win don't wait for their pictures.
    for (int effect : {Effects::Bang, Effects::Hurrah}) EffectModule::I().Show(effect, {15, 15, 15}, nullptr);
    Level::LevelControl::I().Display(false);
    AddDebugCommands();
    UIAudioManager::PlaySound(Sounds::Music);
    MsgDispatcher::AddEventListener(GlobalEventType::GF_UIButtonClick,
                                    {this, [](const Args&) { UIAudioManager::PlaySound(Sounds::Click); }});
    EffectModule::I().Show(Effects::Ready, {0, 6.6f, 3.8f}, nullptr);
}

void ProcedureStarGame::ChangeToExit() { ChangeState<ProcedureExitGame>(machine.Get()); }

void ProcedureExitGame::OnEnter(ProcedureOwner* fsm) {
    TransitionAnima::I().Hide();
    ExitProcedure::OnEnter(fsm);
}

}  // namespace Proj_Quib::Procedure
