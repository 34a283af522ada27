#include "games/watersort/sticks/StickStates.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/guides/GuideControl.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/props/MainFunUICtrl.h"
#include "games/watersort/sticks/CupStickControl.h"
#include "games/watersort/sticks/StickItem.h"
#include "games/watersort/sticks/StickItemCtrl.h"

namespace DrombPuzzle {
namespace {

StickItemControl& Items() { return CupStickControl::Instance().itemControl; }
Ref<StickItemCtrl>& Selected() { return Items().CurSelectStickItem; }
float MoveSpeed() { return CupStickControl::Instance().FoodMoveSpParam(); }

// --- at rest ---

class CupIdelState_P final : public CupStateBase_P {
public:
    explicit CupIdelState_P(StickItemCtrl* stick) : CupStateBase_P(stick, CupState::CupIdel) {}

private:
    void Enter() override {
        StickItemCtrl& stick = *cupItemCtrl;
        Note("试管{0}进入空闲状态", stick.cupItemData.index);
        stick.isResetCup = false;
        stick.RemainCupBallDown();
        stick.UncoverTop();
        stick.pushWaterStrategy.RefreshParePushColorID(0);
        stick.CheckCupIsCom(true);
        if (!cupStateOwner) return;  // the check has ended this machine
        stick.isRestartResetCup = false;
        OnClick([this] { Tap(); });
    }

    void Step() override {
        if (!LevelControl::I().levelLoadCom || PlayHint()) return;
        // a tap that came while the last piece still flew
        if (std::exchange(cupItemCtrl->isTappedMeanwhile, false) && !Selected()) return Tap();
        ShowPourTip();
    }

    void Leave(bool) override { SetFlag(false, false); }

    void Tap() {
        StickItemCtrl& stick = *cupItemCtrl;
        Note("点击管子:{0}:{1}", stick.IsCom(), stick.IsEmptyCup());
        if (stick.cupItemData.isFillCom) return;
        GuideControl::I().GuideOver(GuideConst::GuideTargetType::cup, true);
        StickItemCtrl* selected = Selected().Get();
        if (!selected) {
            if (!stick.IsEmptyCup()) ChangeStateTo(CupState::CupUp);
            return;
        }
        if (selected == &stick || !selected->CurCupIsUpState()) return;  // that one is a target itself
        const bool fits = selected->pushWaterStrategy.CheckIsCanPushTo(&stick);
        Note("检查是否可：{0}", fits);
        if (fits) {
            if (!stick.isOpenTipStep_recei) AudioCtrl::PlayAim();  // a hint is heard once
            Selected() = &stick;
            return ChangeStateTo(CupState::WaitReceive);
        }
        Note("不可倒水置空");
        stick.Refuse();
        Selected() = nullptr;  // which puts the lifted food down
    }

    /// A hint plays by itself: first the source taps itself, then the target.
    bool PlayHint() {
        StickItemCtrl& stick = *cupItemCtrl;
        if (!CupCtrl::Instance().IsHintPlaying() || (!stick.isOpenTipStep_push && !stick.isOpenTipStep_recei))
            return false;
        StickItemCtrl* selected = Selected().Get();
        if (!(selected && selected->isOpenTipStep_push) && !Items().CheckAllCupIsIdel()) return false;
        if (stick.isOpenTipStep_push) {
            Note("提示强制置空");
            Selected() = nullptr;
            Tap();
            return true;
        }
        if (!selected) return false;
        selected->isOpenTipStep_push = false;
        Tap();
        stick.isOpenTipStep_recei = false;
        Note("提示完成！！！");
        CupCtrl::Instance().hint->UseOver();
        return true;
    }

    void ShowPourTip() {
        StickItemCtrl* selected = Selected().Get();
        const bool show = selected && selected != cupItemCtrl && CupCtrl::Instance().IsShowPutTip() &&
                          Items().CheckWaterOperateIsOver();
        SetFlag(show, show && selected->CurCupIsUpState() && selected->pushWaterStrategy.Fits(*cupItemCtrl));
    }

    void SetFlag(bool show, bool canReceive) {
        if (show == isFlagShow && canReceive == isCanReceive) return;
        isFlagShow = show;
        isCanReceive = canReceive;
        cupItemCtrl->ShowFlag(show, canReceive);
    }

    bool isFlagShow = false, isCanReceive = false;
};

// --- lifted ---

class LiftedState : public CupStateBase_P {
protected:
    using CupStateBase_P::CupStateBase_P;

    /// Another skewer was tapped: the food goes there, or down. False while nothing was.
    bool FollowSelection() {
        StickItemCtrl* target = Selected().Get();
        if (target == cupItemCtrl) return false;
        Note("点击了其他管子：{0}", target ? target->cupItemData.index : -1);
        const bool waits = target && target->curCupState() != CupState::CupUp;
        if (waits && cupItemCtrl->pushWaterStrategy.CheckIsCanPushTo(target)) {
            ChangeStateTo(CupState::ParePushWater);
            return true;
        }
        Note("不可倒水放下");
        if (waits) Selected() = nullptr;
        ChangeStateTo(CupState::CupDown);
        return true;
    }
    /// Something else has changed the board, or needs it at rest.
    bool MustRest() {
        if (!cupItemCtrl->isRestartResetCup && !cupItemCtrl->isResetCup) return false;
        Note(cupItemCtrl->isResetCup ? "强制放下" : "重玩放下");
        Selected() = nullptr;  // itself, or the target that it has only just got
        ChangeStateTo(CupState::CupIdel);
        return true;
    }
};

class CupUpState_P final : public LiftedState {
public:
    explicit CupUpState_P(StickItemCtrl* stick) : LiftedState(stick, CupState::CupUp) {}

private:
    void Enter() override {
        Note("试管{0}进入拿起状态", cupItemCtrl->cupItemData.index);
        OnClick();
        Selected() = cupItemCtrl;
        Note("cupItemCtrl.pushWaterStrategy:{0}", cupItemCtrl->pushWaterStrategy.ParePushColorID);
        AudioCtrl::PlayAudio(SoundId::Lift);
        cupItemCtrl->pushWaterStrategy.CupUp();
    }
    void Step() override {
        if (!MustRest() && !FollowSelection() && cupItemCtrl->ballsMoveCom()) ChangeStateTo(CupState::WaitPush);
    }
    void Leave(bool) override { cupItemCtrl->ClearBllsMoveDatas(); }
};

class CupWaitPushState_P final : public LiftedState {
public:
    explicit CupWaitPushState_P(StickItemCtrl* stick) : LiftedState(stick, CupState::WaitPush) {}

private:
    void Enter() override {
        Note("试管{0}进入等待倒水状态", cupItemCtrl->cupItemData.index);
        OnClick([this] { ChangeStateTo(CupState::CupDown); });
    }
    void Step() override {
        if (!MustRest()) FollowSelection();
    }
};

class CupDownState_P final : public CupStateBase_P {
public:
    explicit CupDownState_P(StickItemCtrl* stick) : CupStateBase_P(stick, CupState::CupDown) {}

private:
    void Enter() override {
        Note("试管{0}进入放下状态", cupItemCtrl->cupItemData.index);
        OnClick([this] { Tap(); });
        AudioCtrl::PlayAudio(SoundId::Drop);
        cupItemCtrl->pushWaterStrategy.CupDown();
        if (Selected() != cupItemCtrl) return;
        Note("试管开始放下置空");
        Selected() = nullptr;
    }
    void Step() override {
        if (cupItemCtrl->isRestartResetCup || cupItemCtrl->ballsMoveCom()) ChangeStateTo(CupState::CupIdel);
    }
    void Leave(bool) override { cupItemCtrl->ClearBllsMoveDatas(); }

    /// Food that is held elsewhere may come here at once; else the tap is for what still sinks.
    void Tap() {
        const StickItemCtrl* selected = Selected().Get();
        if (!selected || !selected->CurCupIsUpState()) {
            cupItemCtrl->isTappedMeanwhile = true;
            return;
        }
        ChangeStateTo(CupState::CupIdel);
        if (const auto click = cupItemCtrl->m_cupItem->onClick) click();
    }
};

// --- from one to the other ---

class CupParePushWaterState_P final : public CupStateBase_P {
public:
    explicit CupParePushWaterState_P(StickItemCtrl* stick) : CupStateBase_P(stick, CupState::ParePushWater) {}

private:
    void Enter() override {
        Note("试管{0}进入准备倒水状态", cupItemCtrl->cupItemData.index);
        OnClick();
        const int target = Selected()->cupItemData.index;
        cupItemCtrl->pushWaterStrategy.ParePushWater();
        Note("管子{0}向管子{1}开始倒水", cupItemCtrl->cupItemData.index, target);
    }
    void Step() override { ChangeStateTo(CupState::CupIdel); }
};

class ReceivingState : public CupStateBase_P {
protected:
    using CupStateBase_P::CupStateBase_P;

    /// Food that is held elsewhere may come here, too; else the tap is for what is about to land.
    void HearTaps() {
        OnClick([this] {
            StickItemCtrl* selected = Selected().Get();
            if (selected && selected->CurCupIsUpState())
                Selected() = cupItemCtrl;
            else
                cupItemCtrl->isTappedMeanwhile = true;
        });
    }
};

class CupWaitReceiState_P final : public ReceivingState {
public:
    explicit CupWaitReceiState_P(StickItemCtrl* stick) : ReceivingState(stick, CupState::WaitReceive) {}

private:
    void Enter() override {
        Note("试管{0}进入等待收水状态(倒水管子未开始倒水时)", cupItemCtrl->cupItemData.index);
        HearTaps();
        cupItemCtrl->pushWaterStrategy.PareReceiveWater();
    }
    void Step() override {
        if (cupItemCtrl->isRestartResetCup) return ChangeStateTo(CupState::CupIdel);
        if (cupItemCtrl->curOperaBalls.Count() > 0) return ChangeStateTo(CupState::ReceiveWater);
        if (Selected() != cupItemCtrl) ChangeStateTo(CupState::CupIdel);  // its source has thought better of it
    }
};

class CupReceiveWaterState_P final : public ReceivingState {
public:
    explicit CupReceiveWaterState_P(StickItemCtrl* stick) : ReceivingState(stick, CupState::ReceiveWater) {}

private:
    void Enter() override {
        Note("试管{0}进入收水状态:{1}", cupItemCtrl->cupItemData.index, cupItemCtrl->curOperaBalls.Count());
        HearTaps();
        TakeDown();
    }
    void Step() override {
        if (cupItemCtrl->isRestartResetCup) return ChangeStateTo(CupState::CupIdel);
        if (cupItemCtrl->curOperaBalls.Count() > 0) return TakeDown();
        if (cupItemCtrl->ballsMoveCom() && Selected() != cupItemCtrl) ChangeStateTo(CupState::CupIdel);
    }
    void Leave(bool isEnd) override {
        if (isEnd) return;
        TakeDown();
        cupItemCtrl->CheckCupIsCom(true);
        cupItemCtrl->ResetSortingOrder();
    }
    void TakeDown() {
        cupItemCtrl->GetBallDown();
        cupItemCtrl->StartBallsMove(MoveSpeed());
    }
};

}  // namespace

std::span<const ColumnStateKind<StickItemCtrl>> StateKinds(const StickItemCtrl*) {
    using Kind = ColumnStateKind<StickItemCtrl>;
    static const Kind kinds[] = {
        Kind::Of<CupIdelState_P>(CupState::CupIdel),
        Kind::Of<CupUpState_P>(CupState::CupUp),
        Kind::Of<CupWaitPushState_P>(CupState::WaitPush),
        Kind::Of<CupDownState_P>(CupState::CupDown),
        Kind::Of<CupReceiveWaterState_P>(CupState::ReceiveWater),
        Kind::Of<CupParePushWaterState_P>(CupState::ParePushWater),
        Kind::Of<CupWaitReceiState_P>(CupState::WaitReceive),
    };
    return kinds;
}

void CupStateBase_P::OnClick(std::function<void()> action) {
    cupItemCtrl->OnClick(action ? std::function<void()>(scope.Guard(std::move(action))) : nullptr);
}

}  // namespace DrombPuzzle
