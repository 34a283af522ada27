#pragma once
#include "games/watersort/board/CupStateCtrl.h"

namespace DrombPuzzle {

/// A source goes CupIdel, CupUp, WaitPush, ParePushWater, PushWater, PushOver, CupIdel; its target CupIdel,
/// WaitReceive, ReceiveWater and back. They meet over the board's selection: it is the lifted source until a target is
/// picked, then the target, which the source notices while it waits.
class CupStateBase : public GameFramework::Fsm::FsmState<CupItemCtrl> {
public:
    CupStateBase(CupItemCtrl* cup, CupState cupState) : cupState(cupState), cupItemCtrl(cup) {}
    const CupState cupState;

    void OnInit(CupFsm* fsm) final { cupStateOwner = fsm; }
    void OnEnter(CupFsm*) final { Enter(); }
    void OnUpdate(CupFsm*, float, float) final;
    void OnLeave(CupFsm*, bool isShutdown) final { Leave(isShutdown); }
    /// Nothing for the current state and for `None`.
    void ChangeStateTo(CupState next);

protected:
    virtual void Enter() = 0;
    virtual void Step() {}
    /// `isEnd`: the machine ends, no other state follows.
    virtual void Leave(bool /*isEnd*/) {}

    /// What a tap does from now on; nothing without an action.
    void OnClick(std::function<void()> action = {});
    void Sync();
    void CheckTapMark();
    /// Emptying a tube and filling it at once is a common pair of moves, and the second tap finds its place empty.
    void HearTapAtHome();

    Ref<CupItemCtrl> cupItemCtrl;
    Ref<CupFsm> cupStateOwner;
};

/// One of each, for a new machine.
std::vector<GameFramework::Fsm::FsmState<CupItemCtrl>*> MakeCupStates(CupItemCtrl* cup);
const std::type_info& CupIdelStateType();

}  // namespace DrombPuzzle
