#include "common/game/GameProcedures.h"

#include "framework/components/VideoReward.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/games/GameStartEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GameConst.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeModule.h"
#include "sdk/managers/ReportManager.h"

using namespace GameFramework;

namespace CommonGameModule {

void PlayProcedure::OnInit(ProcedureOwner* fsm) {
    ProcedureBase::OnInit(fsm);
    machine = fsm;
}

void PlayProcedure::OnEnter(ProcedureOwner* fsm) {
    ProcedureBase::OnEnter(fsm);
    MsgDispatcher::AddEventListener(GlobalEventType::ReadyExitGame, Bind<&PlayProcedure::OnReadyExitGame>(this));
    playTimeTimerId = GameFrameEntry::GetModule<TimeModule>()->AddLoopTimer(GameConst::ReportIntervalTimes, true,
                                                                            Bind<&PlayProcedure::ReportPlayTime>(this));
    GameStartEntry::EnterGame = true;
    VideoReward::PayWaiting();
    if (const auto mode = StartModel()) ZephSDK::ReportManager::Instance().StartGameModel(*mode);
    GlobalData::CheckNewDay();
    EnterHome();
}

void PlayProcedure::OnLeave(ProcedureOwner* fsm, bool isShutdown) {
    if (auto* timers = GameFrameEntry::HaveModule<TimeModule>()) timers->RemoveLoopTimer(playTimeTimerId);
    MsgDispatcher::RemoveEventListener(GlobalEventType::ReadyExitGame, Bind<&PlayProcedure::OnReadyExitGame>(this));
    ProcedureBase::OnLeave(fsm, isShutdown);
}

void PlayProcedure::ReportPlayTime(int seconds) { ZephSDK::ReportManager::Instance().ReportGamePlayTime(seconds); }

void PlayProcedure::OnReadyExitGame() {
    MsgDispatcher::SendMessage(GlobalEventType::MineGameExitLogic);
    ChangeToExit();
}

void ExitProcedure::OnEnter(ProcedureOwner* fsm) {
    ProcedureBase::OnEnter(fsm);
    MsgDispatcher::SendMessage(GlobalEventType::ExitGame);
}

}  // namespace CommonGameModule
