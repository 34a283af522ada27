#include "games/watersort/board/PushWaterStrategyBase.h"

#include "games/watersort/board/CupCtrl.h"
#include "games/watersort/board/CupItemCtrl.h"
#include "games/watersort/controllers/ItemUseGuideUICtrl.h"
#include "games/watersort/controllers/MainFunUICtrl.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {
namespace {

/// The faucet prop, while it may still turn a pour.
TapItemControl* ArmedFaucet() {
    TapItemControl* faucet = MainFunUICtrl::Instance().tapItemControl.Get();
    return faucet && faucet->isUsing && !faucet->haveTapOpera ? faucet : nullptr;
}

}  // namespace

// --- may it pour ---

bool PushWaterStrategyBase::CheckIsCanPushTo(CupItemCtrl* target, bool& isTapSwitch, bool allowSwitch) {
    isTapSwitch = false;
    CupItemCtrl& cup = *m_cupItemCtrl;
    if (!target || !cup.waterItemCtrl.waterOpAccessor || !target->waterItemCtrl.waterOpAccessor || target->CurCanReceiveNum() <= 0)
        return false;
    WaterOpAccessor& layers = *cup.waterItemCtrl.waterOpAccessor;
    const int wanted = target->waterItemCtrl.waterOpAccessor->GetPareOperateColorID(true);
    const int top = layers.GetPareOperateColorID(true);
    if (top == 0) return false;

    int colour = top;
    const bool isNormal = pushWaterType == PushWaterType::NormalPush;
    if (wanted != 0 && !(isNormal && wanted == top)) {
        if (!ArmedFaucet() || layers.GetPareOperateColorID(false) != wanted) return false;
        colour = wanted;
        if (allowSwitch) {
            cup.SetStrategy(New<TapPushStrategy>(&cup));
            isTapSwitch = true;
        }
    }
    cup.pushWaterStrategy->ParePushColorID = target->pushWaterStrategy->ParePushColorID = colour;
    return true;
}

bool PushWaterStrategyBase::CheckIsCanPushTo(const CupItemCtrl* target) const {
    LevelDataRecoder& record = CupCtrl::Instance().levelDataRecoder;
    const Tube* from = record.GetCupData(m_cupItemCtrl.Get());
    const Tube* to = record.GetCupData(target);
    if (!from || !to) return false;
    const int capacity = target->cupItemData.waterNum;
    return CanPour(*from, *to, capacity) || (ArmedFaucet() && CanPour(*from, *to, capacity, PushWaterType::TapPush));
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
    CalSpByT(target.cupAnchoredPosition() + RowOffset(target), board.cupMoveToCupT / CurRealSpRatio(), board.cubeRotInitAngle);
    if (ItemUseGuideUICtrl::Instance().isGuideAniming) return;

    MainFunUICtrl::Instance().revoItemControl->RecodeCupStep(cup.cupItemData.index, target.cupItemData.index, count, ParePushColorID,
                                                             static_cast<int>(pushWaterType), 0);
    LevelControl::I().StepOperate(-1);
}

Vec2 PushWaterStrategyBase::RowOffset(const CupItemCtrl& target) const {
    return {0, target.cupItemData.parentRectY - m_cupItemCtrl->cupItemData.parentRectY};
}

void PushWaterStrategyBase::CalSpByT(Vec2 target, float seconds, float angle) {
    CupMoveTargetPos = target;
    targetAngle = angle;
    const float distance = Distance(m_cupItemCtrl->cupAnchoredPosition(), target);
    moveSpeed = distance / seconds;
    rotPerUnit = distance > 0 ? std::abs(angle - m_cupItemCtrl->GetCupLocalEulerAnglesZ()) / distance : 0;
}

bool PushWaterStrategyBase::CupMoveToTarget() {
    CupItemCtrl& cup = *m_cupItemCtrl;
    const Vec2 from = cup.cupAnchoredPosition();
    const float left = Distance(from, CupMoveTargetPos), step = Clock::I().delta * moveSpeed;
    if (left - step <= 0.01f) {
        ForceCupToTarget();
        return true;
    }
    cup.SetCupAnchoredPosition(from + (CupMoveTargetPos - from) * (step / left));
    if (step > 0 && pushWaterType == PushWaterType::NormalPush)
        cup.CupAddlocalEulerAngles({0, 0, rotPerUnit * step * static_cast<float>(cup.cupItemData.curPushDir)});
    return false;
}

void PushWaterStrategyBase::ForceCupToTarget() {
    m_cupItemCtrl->SetCupAnchoredPosition(CupMoveTargetPos);
    m_cupItemCtrl->SetCupLocalEulerAng({0, 0, targetAngle * static_cast<float>(m_cupItemCtrl->cupItemData.curPushDir)});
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
    CalSpByT(cup.cupRotResetPos, CupCtrl::Instance().cupResetPosT / CurRealSpRatio(), 0);
    // turned the other way, the tilt goes back
    cup.cupItemData.curPushDir = static_cast<PushDir>(-static_cast<int>(cup.cupItemData.curPushDir));
}

void PushWaterStrategyBase::PushOver() {
    CupItemCtrl& cup = *m_cupItemCtrl;
    cup.cupItemData.curPushDir = PushDir::None;
    cup.ResetPivot();
    cup.SetInitPos(cup.cupItemData.initPos, true);
    ItemUseGuideUICtrl& tutorial = ItemUseGuideUICtrl::Instance();
    if (cup.isGuidItemFlg && tutorial.isGuideAniming && tutorial.guideAnimType != GuideAnimType::ComEffPreView) tutorial.PushOver();
}

float PushWaterStrategyBase::CurRealSpRatio() const {
    return m_cupItemCtrl->speedAdjustor.CurSpeed() * CupCtrl::Instance().cupCurOperateSpRatio;
}

float PushWaterStrategyBase::FrameFlow() const { return Clock::I().delta * CupCtrl::Instance().waterOriFlowSp * CurRealSpRatio(); }

// --- the target fills ---

void PushWaterStrategyBase::PareReceiveWater() {
    curWaterItem = nullptr;
    m_cupItemCtrl->SetReceiveParShow(false, Color::White());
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

void PushWaterStrategyBase::ReceiveOver() {
    const ItemUseGuideUICtrl& tutorial = ItemUseGuideUICtrl::Instance();
    if (m_cupItemCtrl->isGuidItemFlg && tutorial.isGuideAniming && tutorial.guideAnimType == GuideAnimType::QucikPassGuide)
        m_cupItemCtrl->m_cupItem->ShowComState();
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
    cup.SetCupLocalEulerAng({0, 0, Lerp(startAngle, endAngle, 1 - fill) * static_cast<float>(cup.cupItemData.curPushDir)});

    const Vec3 turn = curWaterItem->LocalEuler();
    const float angle = ToRadians(turn.z), surface = fill * curWaterItem->Height();
    cup.SetPushWaterPar(true, curWaterItem->AnchoredPosition() + Vec2(-std::sin(angle), std::cos(angle)) * surface, turn);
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
    MainFunUICtrl::Instance().tapItemControl->UseOver();
    CupCtrl::Instance().levelDataRecoder.SyncCupData(&cup, false);
    PushWaterStrategyBase::PushOver();
}

}  // namespace DrombPuzzle
