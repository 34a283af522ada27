#include "games/watersort/board/CupStates.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {
namespace {

// --- at rest ---

class CupIdelState final : public CupStateBase {
public:
    explicit CupIdelState(CupItemCtrl* cup) : CupStateBase(cup, CupState::CupIdel) {}

private:
    void Enter() override {
        CupItemCtrl& cup = *cupItemCtrl;
        Note("试管{0}进入空闲状态", cup.cupItemData.index);
        cup.isResetCup = false;
        cup.SetReceiveParShow(false, Color::White());
        if (!LevelMode::Current().RefillsTubes()) Sync();
        if (!cup.isRev)  // a completed tube that comes back for an undone pour isn't completed anew
            cup.CheckCupIsCom(LevelControl::I().levelLoadCom);
        if (!cupStateOwner) return;  // the check has ended this machine
        OnClick([this] { Click(false); });
        cup.m_cupItem->onClickDown = scope.Guard([this] { Press(); });
        cup.m_cupItem->onClickUp = scope.Guard([this] { Release(); });
        if (auto& layers = cup.waterItemCtrl.waterOpAccessor) layers->GetPareOperateColorID(true);
        cup.SetInitPos(cup.cupItemData.initPos, true);
        CupCtrl::Instance().TellRest();
    }

    void Step() override {
        if (cupItemCtrl->cupItemData.operateWaterNum > 0) return ChangeStateTo(CupState::WaitReceive);
        CheckTapMark();
        if (PlayHint() || PourNext()) return;
        ShowPourTip();
    }

    void Leave(bool) override {
        SetFlag(false);
        if (cupItemCtrl->m_cupItem) cupItemCtrl->m_cupItem->onClickDown = {};
    }

    /// A hint plays by itself: first the source taps itself, then the target.
    bool PlayHint() {
        if (!CupCtrl::Instance().IsHintPlaying() ||
            (!cupItemCtrl->isOpenTipStep_push && !cupItemCtrl->isOpenTipStep_recei))
            return false;
        Ref<CupItemCtrl>& selected = Cups().CurSelectCupItem;
        if (!(selected && selected->isOpenTipStep_push) && !Cups().CheckAllCupIsIdel()) return false;
        if (cupItemCtrl->isOpenTipStep_push) {
            selected = nullptr;
            Click(false);
            return true;
        }
        if (!selected) return false;
        selected->isOpenTipStep_push = false;
        cupItemCtrl->isOpenTipStep_recei = false;
        Click(false);
        CupCtrl::Instance().hint->UseOver();
        return true;
    }

    bool PourNext() {
        if (Cups().nextPour.target != cupItemCtrl) return false;
        const auto next = std::exchange(Cups().nextPour, {});
        if (!next.lifted || next.lifted != Cups().CurSelectCupItem || !next.lifted->cupStateCtrl->CurCupIsUpState())
            return false;
        Click(false);
        return true;
    }

    void ShowPourTip() {
        if (!CupCtrl::Instance().IsShowPutTip()) return SetFlag(false);
        CupItemCtrl* selected = Cups().CurSelectCupItem.Get();
        const bool show = selected && selected != cupItemCtrl && Cups().CheckWaterOperateIsOver();
        bool isTapSwitch = false;
        SetFlag(show, show && selected->cupStateCtrl && selected->cupStateCtrl->CurCupIsUpState() &&
                          selected->pushWaterStrategy->CheckIsCanPushTo(cupItemCtrl.Get(), isTapSwitch, false));
    }

    void SetFlag(bool show, bool canReceive = false) {
        if (show == isFlagShow && (!show || canReceive == isCanReceive)) return;
        isFlagShow = show;
        isCanReceive = canReceive;
        if (cupItemCtrl->m_cupItem) cupItemCtrl->m_cupItem->ShowFlag(show, canReceive);
    }

    void Click(bool isPress) {
        CupItemCtrl& cup = *cupItemCtrl;
        Cups().CurEnterCupItem = nullptr;
        if (cup.cupItemData.isFillCom) return;
        LevelEvents::TellAll(&LevelEvents::OnTap);

        CupItemCtrl* selected = Cups().CurSelectCupItem.Get();
        if (!selected) {
            if (!cup.pushCupItemCtrl.empty()) return;
            if (!cup.IsEmptyCup()) return ChangeStateTo(CupState::CupUp);
            const bool isFirst = isPress == Switches().isOpenDragPush;  // press and release come
            if (isFirst) cup.PlayCannotReceiAnim();
            return;
        }
        if (selected == &cup || !selected->pushCupItemCtrl.empty()) return;
        bool isTapSwitch = false;
        if (selected->pushWaterStrategy->CheckIsCanPushTo(&cup, isTapSwitch, true)) {
            if (!CupCtrl::Instance().IsHintPlaying()) {
                if (int& pours = LevelControl::I().step_NoItemNum; pours >= 0) ++pours;
                AudioCtrl::PlayAim();
            }
            cup.AddPushCupItem(selected);
            Cups().CurSelectCupItem = &cup;
            ChangeStateTo(CupState::WaitReceive);
        } else {
            cup.PlayCannotReceiAnim();
            selected->isRefused = true;
            Cups().CurSelectCupItem = nullptr;  // which puts the lifted tube down
        }
    }

    void Press() {
        if (!Switches().isOpenDragPush) return;
        Click(true);
        Cups().isCheckDrag = true;
    }

    void Release() {
        if (!Switches().isOpenDragPush || !std::exchange(Cups().isCheckDrag, false)) return;
        Cups().dragEndFrame = Clock::I().frame;
        CupItemCtrl* entered = Cups().CurEnterCupItem.Get();
        if (LevelControl::I().levelCom || Cups().CurSelectCupItem != cupItemCtrl || !entered ||
            entered == cupItemCtrl || !entered->cupStateCtrl || !entered->cupStateCtrl->CurCupIsInitPos())
            return;
        Note("松开：{0}", entered->cupItemData.index);
        if (auto click = entered->m_cupItem->onClick) click();
    }

    bool isFlagShow = false, isCanReceive = false;
};

// --- lifted ---

class CupUpState final : public CupStateBase {
public:
    explicit CupUpState(CupItemCtrl* cup) : CupStateBase(cup, CupState::CupUp) {}

private:
    void Enter() override {
        Note("试管{0}进入拿起状态", cupItemCtrl->cupItemData.index);
        Sync();
        OnClick();
        AudioCtrl::PlayAudio(SoundId::Lift);
        cupItemCtrl->m_cupItem->AddSortingOrder(-1);
        Cups().CurSelectCupItem = cupItemCtrl;
        if (CupCtrl::Instance().IsHintPlaying()) {
            CupCtrl::Instance().curCupUpH = 0;
            Lifted();
        } else {
            tween = cupItemCtrl->CupUp(scope.Guard([this] { Lifted(); }));
        }
    }
    void Lifted() {
        cupItemCtrl->SetCupAnchoredPosition(cupItemCtrl->CurUpPos());
        ChangeStateTo(CupState::WaitPush);
    }
    void Step() override { CheckTapMark(); }
    void Leave(bool) override { tween.Stop(); }

    Tween tween;
};

class CupWaitPushState final : public CupStateBase {
public:
    explicit CupWaitPushState(CupItemCtrl* cup) : CupStateBase(cup, CupState::WaitPush) {}

private:
    void Enter() override {
        Note("试管{0}进入等待倒水状态", cupItemCtrl->cupItemData.index);
        Sync();
        OnClick([this] {
            if (!Cups().isCheckDrag && Cups().dragEndFrame != Clock::I().frame) ChangeStateTo(CupState::CupDown);
        });
    }
    void Step() override {
        CupItemCtrl& cup = *cupItemCtrl;
        cup.SetCupAnchoredPosition(cup.CurUpPos());
        if (cup.isResetCup) {
            cup.AbandonPour();
            cup.CupDown();
            return ChangeStateTo(CupState::CupIdel);
        }
        CheckTapMark();
        CupItemCtrl* target = Cups().CurSelectCupItem.Get();
        if (target == &cup) return;
        bool isTapSwitch = false;
        if (!target || !target->Expects(&cup) || !cup.pushWaterStrategy->CheckIsCanPushTo(target, isTapSwitch, true))
            return ChangeStateTo(CupState::CupDown);
        if (CupCtrl::Instance().IsFaucetOpen() && isTapSwitch) CupCtrl::Instance().faucet->haveTapOpera = true;
        ChangeStateTo(CupState::ParePushWater);
    }
};

class CupDownState final : public CupStateBase {
public:
    explicit CupDownState(CupItemCtrl* cup) : CupStateBase(cup, CupState::CupDown) {}

private:
    void Enter() override {
        Note("试管{0}进入放下状态", cupItemCtrl->cupItemData.index);
        Sync();
        OnClick();
        cupItemCtrl->AbandonPour();
        if (!std::exchange(cupItemCtrl->isRefused, false)) AudioCtrl::PlayAudio(SoundId::Drop);
        tween = cupItemCtrl->CupDown(scope.Guard([this] {
            cupItemCtrl->SetCupAnchoredPosition(cupItemCtrl->cupItemData.initPos);
            ChangeStateTo(CupState::CupIdel);
        }));
    }
    void Step() override { CheckTapMark(); }
    void Leave(bool) override { tween.Stop(); }

    Tween tween;
};

}  // namespace

std::span<const CupStateKind> StateKinds(const CupItemCtrl*) {
    static const std::vector<CupStateKind> kinds = [] {
        std::vector<CupStateKind> all{
            CupStateKind::Of<CupIdelState>(CupState::CupIdel), CupStateKind::Of<CupUpState>(CupState::CupUp),
            CupStateKind::Of<CupWaitPushState>(CupState::WaitPush), CupStateKind::Of<CupDownState>(CupState::CupDown)};
        for (const CupStateKind& kind : PourStateKinds()) all.push_back(kind);
        return all;
    }();
    return kinds;
}

// --- what all states share ---

CupItemControl& CupStateBase::Cups() { return CupCtrl::Instance().itemControl; }

void CupStateBase::OnClick(std::function<void()> action) {
    if (!cupItemCtrl->m_cupItem) return;
    cupItemCtrl->m_cupItem->TakeTaps(action != nullptr);  // a tube that pours hangs over its neighbours
    cupItemCtrl->m_cupItem->onClick = action ? std::function<void()>(scope.Guard(std::move(action))) : nullptr;
}

void CupStateBase::Sync() { CupCtrl::Instance().levelDataRecoder.SyncCupData(cupItemCtrl.Get(), false); }

void CupStateBase::HearTapAtHome() {
    const Ref<CupItemCtrl>& lifted = Cups().CurSelectCupItem;
    if (!lifted || lifted == cupItemCtrl || !lifted->cupStateCtrl || !lifted->cupStateCtrl->CurCupIsUpState()) return;
    if (cupItemCtrl->m_cupItem->IsTouchedAtHome()) Cups().nextPour = {lifted, cupItemCtrl};
}

void CupStateBase::CheckTapMark() {
    if (!CupCtrl::Instance().IsFaucetReady()) cupItemCtrl->SetTapState(false, false);
}

}  // namespace DrombPuzzle
