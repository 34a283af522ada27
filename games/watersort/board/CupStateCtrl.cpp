#include "games/watersort/board/CupStateCtrl.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/CupStates.h"

namespace DrombPuzzle {

void CupStateCtrl::CreateAndStartCupFsm(CupItemCtrl* cup) {
    const std::string name =
        "CupItem_" + std::to_string(Id()) + "_" + std::to_string(CupCtrl::Instance().tempNameIndex++);
    machine.Start(name, cup);
}

bool CupStateCtrl::CheckWaterOperateIsOver() const {
    return machine && (CurCupIsInitPos() || curCupState() == CupState::WaitPush);
}

bool CupStateCtrl::CurCupIsInitPos() const {
    const CupState state = curCupState();
    return state == CupState::CupIdel || state == CupState::WaitReceive || state == CupState::ReceiveWater ||
           state == CupState::None;
}

}  // namespace DrombPuzzle
