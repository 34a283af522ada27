// A tube that pours, and one that is poured into.
#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/CupStates.h"
#include "games/watersort/data/AudioCtrl.h"
#include "games/watersort/data/ConfigHelper.h"

namespace DrombPuzzle {
namespace {

// --- pouring ---

class CupParePushWaterState final : public CupStateBase {
public:
    explicit CupParePushWaterState(CupItemCtrl* cup) : CupStateBase(cup, CupState::ParePushWater) {}

private:
    void Enter() override {
        CupItemCtrl& cup = *cupItemCtrl;
        Note("试管{0}进入准备倒水状态", cup.cupItemData.index);
        Sync();
        OnClick();
        cup.pushWaterStrategy->ParePushWater();
        if (cup.toCupItemCtrl)
            Note("管子{0}准备从{1}向管子{2}开始倒水", cup.cupItemData.index, cup.cupItemData.curPushDir,
                 cup.toCupItemCtrl->cupItemData.index);
    }
    void Step() override {
        HearTapAtHome();
        if (!cupItemCtrl->toCupItemCtrl) return ChangeStateTo(CupState::PushOver);
        cupItemCtrl->pushWaterStrategy->UpdatePushPos(true);
        if (cupItemCtrl->pushWaterStrategy->CupMoveToTarget()) ChangeStateTo(CupState::PushWater);
    }
};

class CupPushWaterState final : public CupStateBase {
public:
    explicit CupPushWaterState(CupItemCtrl* cup) : CupStateBase(cup, CupState::PushWater) {}

private:
    void Enter() override {
        CupItemCtrl& cup = *cupItemCtrl;
        Note("试管{0}进入倒水状态:{1}", cup.cupItemData.index, cup.cupItemData.operateWaterNum);
        OnClick();
        if (!cup.toCupItemCtrl) return;
        cup.speedAdjustor.SetMainDrive(&cup.toCupItemCtrl->speedAdjustor);
        cup.toCupItemCtrl->startReceiveSwift = true;
        cup.m_cupItem->SetMidLineShow(true);
    }
    void Step() override {
        HearTapAtHome();
        PushWaterStrategyBase& strategy = *cupItemCtrl->pushWaterStrategy;
        if (strategy.CurPushWaterType() == PushWaterType::NormalPush) CheckTapMark();
        if (!cupItemCtrl->toCupItemCtrl) return ChangeStateTo(CupState::PushOver);
        strategy.UpdatePushPos(false);
        if (strategy.Pushing())
            cupItemCtrl->m_cupItem->SetMidRot();
        else
            ChangeStateTo(CupState::PushOver);
    }
    void Leave(bool) override {
        if (cupItemCtrl->m_cupItem) cupItemCtrl->m_cupItem->SetMidLineShow(false);
        cupItemCtrl->speedAdjustor.SetMainDrive(nullptr);
    }
};

class CupPushOverState final : public CupStateBase {
public:
    explicit CupPushOverState(CupItemCtrl* cup) : CupStateBase(cup, CupState::PushOver) {}

private:
    bool IsNormal() const { return cupItemCtrl->pushWaterStrategy->CurPushWaterType() == PushWaterType::NormalPush; }
    void Enter() override {
        Note("试管{0}进入倒水完成试管归位状态", cupItemCtrl->cupItemData.index);
        if (IsNormal()) Sync();
        cupItemCtrl->SetPushWaterPar(false);
        OnClick();
        cupItemCtrl->pushWaterStrategy->ParePushOver();
    }
    void Step() override {
        HearTapAtHome();
        if (IsNormal()) CheckTapMark();
        PushWaterStrategyBase& strategy = *cupItemCtrl->pushWaterStrategy;
        strategy.CupMoveTargetPos = cupItemCtrl->cupRotResetPos;
        if (!strategy.CupMoveToTarget()) return;
        strategy.PushOver();
        ChangeStateTo(CupState::CupIdel);
    }
};

// --- receiving ---

class ReceivingState : public CupStateBase {
protected:
    using CupStateBase::CupStateBase;

    /// A lifted tube pours into a tapped one that receives already; it stays up where it can't. The tap may have been
    /// meant for the tube that hangs there and pours.
    void TakeSelected() {
        Ref<CupItemCtrl>& selected = Cups().CurSelectCupItem;
        if (!selected || !selected->cupStateCtrl || !selected->cupStateCtrl->CurCupIsUpState()) return;
        bool isTapSwitch = false;
        if (!selected->pushWaterStrategy->CheckIsCanPushTo(cupItemCtrl.Get(), isTapSwitch, false)) return;
        cupItemCtrl->AddPushCupItem(selected.Get());  // which may still rise when the running pour is over
        AudioCtrl::PlayAim();
        selected = cupItemCtrl;
    }
};

class CupWaitReceiState final : public ReceivingState {
public:
    explicit CupWaitReceiState(CupItemCtrl* cup) : ReceivingState(cup, CupState::WaitReceive) {}

private:
    void Enter() override {
        Note("试管{0}进入等待收水状态(倒水管子未开始倒水时)", cupItemCtrl->cupItemData.index);
        if (cupItemCtrl->cupItemData.operateWaterNum == 0)
            Sync();  // else the record holds layers that are still on their way
        OnClick([this] { TakeSelected(); });
        cupItemCtrl->pushWaterStrategy->PareReceiveWater();
    }
    void Step() override {
        CheckTapMark();
        if (cupItemCtrl->cupItemData.operateWaterNum > 0 && cupItemCtrl->startReceiveSwift)
            ChangeStateTo(CupState::ReceiveWater);
        else if (cupItemCtrl->pushCupItemCtrl.empty())
            ChangeStateTo(CupState::CupIdel);
    }
};

class CupReceiveWaterState final : public ReceivingState {
public:
    explicit CupReceiveWaterState(CupItemCtrl* cup) : ReceivingState(cup, CupState::ReceiveWater) {}

private:
    void Enter() override {
        CupItemCtrl& cup = *cupItemCtrl;
        const Color colour = ConfigHelper::NameToColor(cup.pushWaterStrategy->ParePushColorID);
        CLog::LogByColor(colour.r, colour.g, colour.b, colour.a,
                         Format("试管{0}进入收水状态:{1}", cup.cupItemData.index, cup.cupItemData.operateWaterNum));
        OnClick([this] {
            if (!Cups().CurSelectCupItem)
                cupItemCtrl->speedAdjustor.AddSpeedDriveSpeed(CupCtrl::Instance().clickAddRatio);
            else
                TakeSelected();
        });
        cup.SetReceiveWavePos();
        cup.SetReceiveParShow(true, colour);
        Note("播放倒水音效!!!OnEnter");
        cup.PlayReceiveWaterAudio(false);
    }
    void Step() override {
        CupItemCtrl& cup = *cupItemCtrl;
        CheckTapMark();
        // one source is done and the next one still on its way: its layers wait for it
        if (!cup.speedAdjustor.IsDriven() && !cup.pushCupItemCtrl.empty()) return;
        bool hadRoom = true;
        if (cup.pushWaterStrategy->Receiving(hadRoom)) return;
        cup.cupItemData.curReceiveDir = PushDir::None;
        if (!hadRoom) cup.cupItemData.operateWaterNum = 0;
        ChangeStateTo(cup.pushCupItemCtrl.empty() ? CupState::CupIdel : CupState::WaitReceive);
    }
    void Leave(bool isEnd) override {
        cupItemCtrl->startReceiveSwift = false;
        cupItemCtrl->CloseReceiveWaterAudio(false);
        if (!isEnd) cupItemCtrl->CheckCupIsCom(true);
    }
};

}  // namespace

std::vector<CupStateKind> PourStateKinds() {
    return {CupStateKind::Of<CupParePushWaterState>(CupState::ParePushWater),
            CupStateKind::Of<CupPushWaterState>(CupState::PushWater),
            CupStateKind::Of<CupPushOverState>(CupState::PushOver),
            CupStateKind::Of<CupWaitReceiState>(CupState::WaitReceive),
            CupStateKind::Of<CupReceiveWaterState>(CupState::ReceiveWater)};
}

}  // namespace DrombPuzzle
