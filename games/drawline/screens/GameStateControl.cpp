#include "games/drawline/screens/GameStateControl.h"

#include "framework/core/GameFrameEntry.h"
#include "games/drawline/screens/GameStates.h"

namespace Proj_Quib::GameState {

void GameStateControl::OnInit() {
    auto* fsms = GameFramework::GameFrameEntry::GetModule<GameFramework::Fsm::FsmManager>();
    fsms->CreateFsm<GameStateControl>(this,
                                      {New<ReadyState>(), New<StartState>(), New<VictoryState>(), New<FailState>()})
        ->Start<ReadyState>();
}

void GameStateControl::OnDispose() {
    if (auto* fsms = GameFramework::GameFrameEntry::HaveModule<GameFramework::Fsm::FsmManager>())
        fsms->DestroyFsm<GameStateControl>();
    Drop();
}

}  // namespace Proj_Quib::GameState
