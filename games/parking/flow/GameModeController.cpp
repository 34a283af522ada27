#include "games/parking/flow/GameModeController.h"

#include "framework/core/GameFrameEntry.h"
#include "framework/core/machines/FsmManager.h"
#include "games/parking/flow/GameModeStates.h"

using namespace GameFramework;

namespace Proj_Tavik {

void GameModeController::Init() {
    const auto made = NewModes();
    modes.assign(made.begin(), made.end());
    modeFsm = GameFrameEntry::GetModule<Fsm::FsmManager>()->CreateFsm<GameModeController>("GameModeControlFsm", this,
                                                                                          {made.begin(), made.end()});
    const GameModeStateBase& first = *made.front();
    modeFsm->Start(typeid(first));
}

void GameModeController::Dispose() { Fsm::EndMachine(modeFsm); }

GameModeStateBase& GameModeController::Current() const {
    return static_cast<GameModeStateBase&>(*modeFsm->CurrentState());
}

GameModeStateBase* GameModeController::Find(Tavik_MineGameModel mode) const {
    for (const auto& each : modes)
        if (each->facts.mode == mode) return each.Get();
    return nullptr;
}

GameModeStateBase& GameModeController::Of(GameMode rules) const {
    for (const auto& each : modes)
        if (each->facts.rules == rules) return *each;
    return *modes.front();
}

}  // namespace Proj_Tavik
