#include "games/parking/flow/LevelStates.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/parking/flow/GameModeStates.h"
#include "games/parking/flow/PopUIManger.h"
#include "games/parking/street/GameManager.h"

namespace Proj_Tavik {

void LevelCompleteState::OnEnter(Machine* entered) {
    LevelStateBase::OnEnter(entered);
    if (GameManager* game = GameManager::Instance()) game->LeaveBoard();
    mode.OnSeen();
    GameFramework::MsgDispatcher::SendMessage(Msg::DisabledLuckyDrawBtn, {true});
    if (!PopUIManger::CheckEvent(PopUIRegisterType::OnLevelComplete, stay.Guard([this] { GoOn(); }))) GoOn();
}

void LevelCompleteState::GoOn() {
    GoTo(LevelState::ReadyState);
    mode.GoOn();
}

}  // namespace Proj_Tavik
