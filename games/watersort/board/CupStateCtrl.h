#pragma once
#include "games/watersort/board/ColumnState.h"

namespace DrombPuzzle {

class CupItemCtrl;

/// The state machine of one tube.
class CupStateCtrl : public Object {
public:
    void CreateAndStartCupFsm(CupItemCtrl* cup);
    void Disable() { machine.DestoryFsm(); }

    CupState curCupState() const { return machine.State(); }
    bool CurCupIsUpState() const { return machine.IsUp(); }
    bool CurCupIsIdelState() const { return curCupState() == CupState::CupIdel; }
    /// It doesn't pour.
    bool CheckWaterOperateIsOver() const;
    /// It stands in its place.
    bool CurCupIsInitPos() const;

protected:
    void OnDestroyed() override { Disable(); }  // its tube is still there

private:
    ColumnMachine<CupItemCtrl> machine;
};

}  // namespace DrombPuzzle
