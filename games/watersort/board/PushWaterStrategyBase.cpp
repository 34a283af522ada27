#include "games/watersort/board/PushWaterStrategyBase.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/board/StepRecord.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {
namespace {

/// How the mode will fill the target anew, if this pour completes it.
StepRecord::Refill RefillAfterPour(CupItemCtrl& target, int count) {
    const LevelMode& mode = LevelMode::Current();
    if (!mode.IsRefilling() || target.CurCanReceiveNum() > count || !target.CheckIsPure())
        return StepRecord::Refill::None;
    target.isRefreshDou = mode.CheckIsNeedRefreshDoub();
    return target.isRefreshDou ? StepRecord::Refill::Doubled : StepRecord::Refill::Refilled;
}

}  // namespace

// --- may it pour ---

bool PushWaterStrategyBase::CheckIsCanPushTo(CupItemCtrl* target, bool& isTapSwitch, bool allowSwitch) {
    isTapSwitch = false;
    CupItemCtrl& cup = *m_cupItemCtrl;
    if (!target || !cup.waterItemCtrl.waterOpAccessor || !target->waterItemCtrl.waterOpAccessor ||
        target->CurCanReceiveNum() <= 0)
        return false;
    WaterOpAccessor& layers = *cup.waterItemCtrl.waterOpAccessor;
    const int wanted = target->waterItemCtrl.waterOpAccessor->GetPareOperateColorID(true);
    const int top = layers.GetPareOperateColorID(true);
    if (top == 0) return false;

    int colour = top;
    const bool isNormal = pushWaterType == PushWaterType::NormalPush;
    if (wanted != 0 && !(isNormal && wanted == top)) {
        if (!CupCtrl::Instance().IsFaucetReady() || layers.GetPareOperateColorID(false) != wanted) return false;
        colour = wanted;
        if (allowSwitch) {
            cup.SetStrategy(New<TapPushStrategy>(&cup));
            isTapSwitch = true;
        }
    }
    cup.pushWaterStrategy->ParePushColorID = target->pushWaterStrategy->ParePushColorID = colour;
    return true;
}

// --- moves of the source ---

void PushWaterStrategyBase::ParePushWater() {
    CupCtrl& board = CupCtrl::Instance();
    CupItemCtrl& cup = *m_cupItemCtrl;
    curWaterItem = nullptr;
    cup.toCupItemCtrl = std::exchange(board.itemControl.CurSelectCupItem, nullptr);
    if (!cup.toCupItemCtrl) return;
    CupItemCtrl& target = *cup.toCupItemCtrl;
    target.pushWaterStrategy->ParePushColorID = ParePushColorID;
    target.AddPushCupItem(&cup);

    const bool fromTop = pushWaterType == PushWaterType::NormalPush;
    const int count = std::min(cup.waterItemCtrl.waterOpAccessor->CurCanPushNum(fromTop), target.CurCanReceiveNum());
    cup.cupItemData.operateWaterNum = count;
    target.cupItemData.operateWaterNum += count;

    const int order = cup.cavasOrderSort();
    target.m_cupItem->AddSortingOrder(order - 1);
    cup.m_cupItem->SetMidLineSortOrder(order - 2);
    SetPushPivot();
    CalSpByT(board.cupMoveToCupT, board.cubeRotInitAngle);
    board.levelDataRecoder.RecodeCupStep(cup.cupItemData.index, target.cupItemData.index, count, ParePushColorID,
                                         static_cast<int>(pushWaterType),
                                         static_cast<int>(RefillAfterPour(target, count)));
    LevelControl::I().StepOperate(-1);
}

Vec2 PushWaterStrategyBase::RowOffset(const CupItemCtrl& target) const {
    return {0, target.cupItemData.parentRectY - m_cupItemCtrl->cupItemData.parentRectY};
}

void PushWaterStrategyBase::CalSpByT(float seconds, float angle) {
    constexpr float Longest = 1;
    moveStart = m_cupItemCtrl->cupAnchoredPosition();
    startTilt = m_cupItemCtrl->GetCupLocalEulerAnglesZ();
    endTilt = angle;
    moveTime = 0;
    moveSeconds = std::min(seconds / CurRealSpRatio(), Longest);
}

bool PushWaterStrategyBase::CupMoveToTarget() {
    CupItemCtrl& cup = *m_cupItemCtrl;
    moveTime += Clock::I().delta;
    const bool arrived = moveTime >= moveSeconds;
    const float part = arrived ? 1 : EaseAt(Ease::InOutSine, moveTime / moveSeconds);
    cup.SetCupAnchoredPosition(Lerp(moveStart, CupMoveTargetPos, part));
    if (cup.cupItemData.curPushDir != PushDir::None)
        cup.SetCupLocalEulerAng(
            {0, 0, Lerp(startTilt, endTilt, part) * static_cast<float>(cup.cupItemData.curPushDir)});
    return arrived;
}

void PushWaterStrategyBase::UpdatePushPos(bool toRest) {
    CupItemCtrl& cup = *m_cupItemCtrl;
    if (!cup.toCupItemCtrl) return;
    CupItemCtrl& target = *cup.toCupItemCtrl;
    if (toRest)
        CupMoveTargetPos = target.cupItemData.initPos + RowOffset(target);
    else
        cup.SetCupAnchoredPosition(target.cupAnchoredPosition() + RowOffset(target));
}

void PushWaterStrategyBase::ParePushOver() {
    CupItemCtrl& cup = *m_cupItemCtrl;
    if (CupItemCtrl* target = std::exchange(cup.toCupItemCtrl, nullptr).Get()) target->RemovePushCupItem(&cup);
    cup.ResetCupPivotPos();
    CalSpByT(CupCtrl::Instance().cupResetPosT, 0);
}

void PushWaterStrategyBase::PushOver() {
    CupItemCtrl& cup = *m_cupItemCtrl;
    cup.cupItemData.curPushDir = PushDir::None;
    cup.ResetPivot();
    cup.SetInitPos(cup.cupItemData.initPos, true);
}

float PushWaterStrategyBase::CurRealSpRatio() const {
    return m_cupItemCtrl->speedAdjustor.CurSpeed() * CupCtrl::Instance().cupCurOperateSpRatio;
}

float PushWaterStrategyBase::FrameFlow() const {
    return Clock::I().delta * CupCtrl::Instance().waterOriFlowSp * CurRealSpRatio();
}

// --- the target fills ---

void PushWaterStrategyBase::PareReceiveWater() {
    curWaterItem = nullptr;
    if (m_cupItemCtrl->m_cupItem) m_cupItemCtrl->m_cupItem->AwaitPour();
}

bool PushWaterStrategyBase::Receiving(bool& hadRoom) {
    hadRoom = true;
    CupItemCtrl& cup = *m_cupItemCtrl;
    if (cup.cupItemData.operateWaterNum <= 0) return false;
    if (!curWaterItem || curWaterItem->IsFill()) {
        curWaterItem = cup.waterItemCtrl.waterOpAccessor->GetTopEmptyWaterItem();
        hadRoom = static_cast<bool>(curWaterItem);
        if (!hadRoom) return false;
        curWaterItem->SetColorId(ParePushColorID);
    }
    const float fill = std::min(curWaterItem->FillValue() + FrameFlow(), 1.f);
    curWaterItem->SetFillValue(fill);
    if (fill == 1) --cup.cupItemData.operateWaterNum;
    cup.SetReceiveWavePos();
    return true;
}

// --- by tilting ---

void NormalPushStrategy::SetPushPivot() {
    CupItemCtrl& cup = *m_cupItemCtrl;
    const PushDir side = cup.GetPushDir();
    cup.toCupItemCtrl->cupItemData.curReceiveDir = side;
    cup.cupItemData.curPushDir = static_cast<PushDir>(-static_cast<int>(side));
    cup.SetCupPivotByPushDir();
}

void NormalPushStrategy::NextLayer() {
    CupItemCtrl& cup = *m_cupItemCtrl;
    curWaterItem = cup.waterItemCtrl.waterOpAccessor->GetCanPushWaterItem(ParePushColorID);
    if (!curWaterItem) return;
    const WaterItems& layers = cup.waterItemCtrl.m_waterItems;
    const int slot = static_cast<int>(std::find(layers.begin(), layers.end(), curWaterItem) - layers.begin());
    startAngle = cup.GetCupLocalEulerAnglesZ();
    endAngle = CupCtrl::Instance().cupSizeAdpatSystem.GetCurCupRot(cup.cupItemData.waterNum, slot);
}

bool NormalPushStrategy::Pushing() {
    CupItemCtrl& cup = *m_cupItemCtrl;
    if (cup.cupItemData.operateWaterNum <= 0) return false;
    if (!curWaterItem || curWaterItem->IsEmpty()) NextLayer();
    if (!curWaterItem) return false;

    const float fill = std::max(curWaterItem->FillValue() - FrameFlow(), 0.f);
    curWaterItem->SetFillValue(fill);
    if (fill == 0) --cup.cupItemData.operateWaterNum;
    cup.SetCupLocalEulerAng(
        {0, 0, Lerp(startAngle, endAngle, 1 - fill) * static_cast<float>(cup.cupItemData.curPushDir)});

    const Vec3 turn = curWaterItem->LocalEuler();
    const float angle = ToRadians(turn.z), surface = fill * curWaterItem->Height();
    cup.SetPushWaterPar(true, curWaterItem->AnchoredPosition() + Vec2(-std::sin(angle), std::cos(angle)) * surface,
                        turn);
    return true;
}

// --- with the faucet ---

void TapPushStrategy::SetPushPivot() { m_cupItemCtrl->SetCupPivot({0.5f, 0}); }

void TapPushStrategy::ParePushWater() {
    PushWaterStrategyBase::ParePushWater();
    pushNum = m_cupItemCtrl->cupItemData.operateWaterNum;
    layersLeft = static_cast<float>(pushNum);
}

bool TapPushStrategy::Pushing() {
    CupItemCtrl& cup = *m_cupItemCtrl;
    if (cup.cupItemData.operateWaterNum <= 0) return false;
    layersLeft = std::max(layersLeft - FrameFlow(), 0.f);
    cup.cupItemData.operateWaterNum = static_cast<int>(std::ceil(layersLeft));
    cup.m_cupItem->MoveWaters({0, -(static_cast<float>(pushNum) - layersLeft) * cup.waterItemCtrl.waterH()});
    return true;
}

void TapPushStrategy::PushOver() {
    CupItemCtrl& cup = *m_cupItemCtrl;
    cup.waterItemCtrl.ResetWatersPos(pushNum);
    cup.SetTapState(false, false);
    cup.SetStrategy(New<NormalPushStrategy>(&cup));
    if (CupCtrl::Instance().faucet) CupCtrl::Instance().faucet->UseOver();
    CupCtrl::Instance().levelDataRecoder.SyncCupData(&cup, false);
    PushWaterStrategyBase::PushOver();
}

}  // namespace DrombPuzzle
