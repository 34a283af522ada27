#include "games/watersort/board/CupStateCtrl.h"

#include "framework/core/GameFrameEntry.h"
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/CupStates.h"

namespace DrombPuzzle {

using GameFramework::Fsm::FsmManager;

void CupStateCtrl::CreateAndStartCupFsm(CupItemCtrl* cup) {
    const std::string name =
        "CupItem_" + std::to_string(Id()) + "_" + std::to_string(CupCtrl::Instance().tempNameIndex++);
    cupFsm =
        GameFramework::GameFrameEntry::GetModule<FsmManager>()->CreateFsm<CupItemCtrl>(name, cup, MakeCupStates(cup));
    cupFsm->Start(CupIdelStateType());
}

void CupStateCtrl::Disable() {
    if (CupFsm* fsm = std::exchange(cupFsm, nullptr).Get())
        if (auto* machines = GameFramework::GameFrameEntry::HaveModule<FsmManager>()) machines->DestroyFsm(fsm);
}

CupState CupStateCtrl::curCupState() const {
    const auto* state = cupFsm ? static_cast<const CupStateBase*>(cupFsm->CurrentState()) : nullptr;
    return state ? state->cupState : CupState::None;
}

bool CupStateCtrl::CurCupIsUpState() const {
    const CupState state = curCupState();
    return state == CupState::CupUp || state == CupState::WaitPush;
}

bool CupStateCtrl::CheckWaterOperateIsOver() const {
    return cupFsm && (CurCupIsInitPos() || curCupState() == CupState::WaitPush);
}

bool CupStateCtrl::CurCupIsInitPos() const {
    const CupState state = curCupState();
    return state == CupState::CupIdel || state == CupState::WaitReceive || state == CupState::ReceiveWater ||
           state == CupState::None;
}

}  // namespace DrombPuzzle
