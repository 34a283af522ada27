#include "games/parking/flow/LevelStates.h"

#include "framework/core/MsgDispatcher.h"
#include "framework/tools/CLog.h"
#include "games/parking/controls/LaterControls.h"
#include "games/parking/data/Messages.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/flow/LevelInitState.h"
#include "games/parking/flow/LevelResultStates.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/street/BoardOverlay.h"

using namespace GameFramework;

namespace Proj_Tavik {

std::vector<Fsm::FsmState<GameModeStateBase>*> MakeLevelStates(Tavik_MineGameModel mode) {
    return {New<LevelInitState>(mode),    New<LevelStartState>(mode), New<LevelSuccessState>(mode),
            New<LevelFailureState>(mode), New<LevelWaitState>(mode),  New<LevelCompleteState>(mode),
            New<LevelReadyState>(mode)};
}

void LevelStateBase::OnEnter(Machine* entered) {
    ListeningState::OnEnter(entered);
    Listen(Msg::ResetLevelState, Bind<&LevelStateBase::OnResetLevelState>(this));
}

void LevelStateBase::OnResetLevelState() {
    if (LevelControl::I().GetCurrentGameMode() == mode)
        GoTo<LevelReadyState>();
    else
        GoTo<LevelWaitState>();
}

void LevelReadyState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    GoOn<LevelInitState>(Msg::StartLevelInit);
    if (mode == Tavik_MineGameModel::WeskelGameModel) GoTo<LevelInitState>();
}

void LevelStartState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    GoOn<LevelReadyState>(Msg::Replay);
    GoOn<LevelFailureState>(Msg::LevelFail);
    GoOn<LevelSuccessState>(Msg::LevelSuccess);
    GoOn<LevelCompleteState>(Msg::Complete);
    CLog::LogByColor(1, 0, 0, 1, "LevelStartState_OnEnter");
}

void LevelCompleteState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    if (mode == Tavik_MineGameModel::LevelModel) {
        LevelControl::I().NormalLevelComplete();
        RaceControl::I().RefreshLevelCounter();
    }
    MsgDispatcher::SendMessage(Msg::DisabledLuckyDrawBtn, {true});
    const auto done = stay.Guard([this] { OnPopUpsDone(); });
    if (!PopUIManger::CheckEvent(PopUIRegisterType::OnLevelComplete, done)) OnPopUpsDone();
}

void LevelCompleteState::OnPopUpsDone() {
    switch (mode) {
        case Tavik_MineGameModel::LevelModel:
            GoTo<LevelReadyState>();
            LevelControl::I().StartLevel();
            break;
        case Tavik_MineGameModel::TravelModel:
            GoTo<LevelReadyState>();
            MsgDispatcher::SendMessage(Msg::UpdateTravelItemInfo);
            BoardOverlay::HideFollowers();
            MsgDispatcher::SendMessage(Msg::ShowTravelUI);
            break;
        case Tavik_MineGameModel::WeskelGameModel:
            CLog::Log("GlobalChangeGame:WeskelGameModel enter tavik");
            MsgDispatcher::SendMessage(Msg::GlobalChangeGame, {GameNameEnum::tavik});
            break;
        case Tavik_MineGameModel::None:
        case Tavik_MineGameModel::RunningLevelModel: break;
        default:  // back to the normal levels
            MsgDispatcher::SendMessage(Msg::ChangeGameMode, {Tavik_MineGameModel::LevelModel});
            LevelControl::I().CurrentID = LevelControl::I().GetlevelID();
            LevelControl::I().StartLevel();
    }
}

}  // namespace Proj_Tavik
