#pragma once
#include "games/watersort/board/CupStateCtrl.h"

namespace DrombPuzzle {

class StickItemCtrl;
using StickFsm = GameFramework::Fsm::IFsm<StickItemCtrl>;

/// A source goes CupIdel, CupUp, WaitPush, ParePushWater, CupIdel; its target CupIdel, WaitReceive, ReceiveWater,
/// CupIdel. They meet over the board's selection: it is the lifted source until a target is picked, then the target,
/// which the source notices while it waits.
class CupStateBase_P : public GameFramework::Fsm::FsmState<StickItemCtrl> {
public:
    CupStateBase_P(StickItemCtrl* stick, CupState cupState) : cupState(cupState), cupItemCtrl(stick) {}
    const CupState cupState;

    void OnInit(StickFsm* fsm) final { cupStateOwner = fsm; }
    void OnEnter(StickFsm*) final { Enter(); }
    void OnUpdate(StickFsm*, float, float) final;
    void OnLeave(StickFsm*, bool isShutdown) final { Leave(isShutdown); }
    /// Nothing for the current state and for those that skewers don't know.
    void ChangeStateTo(CupState next);

protected:
    virtual void Enter() = 0;
    virtual void Step() {}
    virtual void Leave(bool /*isEnd*/) {}
    /// What a tap does from now on; nothing without an action.
    void OnClick(std::function<void()> action = {});

    Ref<StickItemCtrl> cupItemCtrl;
    Ref<StickFsm> cupStateOwner;
};

/// One of each, for a new machine.
std::vector<GameFramework::Fsm::FsmState<StickItemCtrl>*> MakeStickStates(StickItemCtrl* stick);
const std::type_info& StickIdelStateType();

}  // namespace DrombPuzzle
