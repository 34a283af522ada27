#pragma once
#include "framework/core/ComFsmManager.h"

namespace DrombPuzzle {

class CupItemCtrl;
using CupFsm = GameFramework::Fsm::IFsm<CupItemCtrl>;

enum class CupState : int {
    None, CupDown, CupUp, CupIdel, WaitPush, ParePushWater, PushWater, PushOver, WaitReceive, ReceiveWater
};

/// The state machine of one tube.
class CupStateCtrl : public Object {
public:
    void CreateAndStartCupFsm(CupItemCtrl* cup);
    void Disable() { machine.DestoryFsm(); }

    CupState curCupState() const;
    /// Lifted, or on its way up.
    bool CurCupIsUpState() const;
    bool CurCupIsIdelState() const { return curCupState() == CupState::CupIdel; }
    /// It doesn't pour.
    bool CheckWaterOperateIsOver() const;
    /// It stands in its place.
    bool CurCupIsInitPos() const;

protected:
    void OnDestroyed() override { Disable(); }  // its tube is still there

private:
    GameFramework::ComFsmManager<CupItemCtrl> machine;
};

}  // namespace DrombPuzzle
