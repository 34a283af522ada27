#include "games/watersort/board/WaterMaskStates.h"

#include "framework/tools/CLog.h"

namespace DrombPuzzle {
namespace {

bool IsTilted(const IWaterItem& water) {
    const float angle = WrapDegrees(water.LocalEuler().z);
    return std::min(angle, 360 - angle) >= 0.1f;
}

}  // namespace

void WaterMaskStateBase::OnUpdate(WaterMaskFsm* fsm, float, float) {
    IWaterItem* water = fsm->Owner();
    if (!water) return;
    if (water->IsEmpty())
        water->DestoryFsm();
    else
        Step(fsm, *water);
}

void MaskShowState::OnEnter(WaterMaskFsm* fsm) { fsm->Owner()->ShowMask(true, true); }

void MaskShowState::Step(WaterMaskFsm* fsm, IWaterItem& water) {
    if (IsTilted(water)) ChangeState<MaskNoIconShowState>(fsm);
}

void MaskNoIconShowState::OnEnter(WaterMaskFsm* fsm) {
    CLog::Log("OnEnter:MaskNoIconShowState");
    fsm->Owner()->ShowMask(true, false);
}

void MaskNoIconShowState::Step(WaterMaskFsm* fsm, IWaterItem& water) {
    if (!IsTilted(water)) ChangeState<MaskFadeShowState>(fsm);
}

void MaskFadeShowState::OnEnter(WaterMaskFsm* fsm) {
    CLog::Log("OnEnter:MaskFadeShowState");
    // the layer may empty, or hide another colour, before the icon is back
    fsm->Owner()->ShowMaskIconFadeIn(scope.Guard([this, fsm] {
        if (fsm->CurrentState() == this) ChangeState<MaskShowState>(fsm);
    }));
}

void StartMaskFsm(GameFramework::ComFsmManager<IWaterItem>& machine, IWaterItem* water, const std::string& name) {
    machine.Regist(name, water, {New<MaskShowState>(), New<MaskFadeShowState>(), New<MaskNoIconShowState>()});
    machine.StartState(typeid(MaskShowState));
}

}  // namespace DrombPuzzle
