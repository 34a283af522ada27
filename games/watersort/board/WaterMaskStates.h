#pragma once
#include "framework/core/machines/ComFsmManager.h"
#include "games/watersort/board/ICupItem.h"

namespace DrombPuzzle {

/// A layer that hides its colour: mask and icon at rest, no icon while the tube is tilted, then the icon fades in
/// again. Every state ends the machine once the layer is empty.
using WaterMaskFsm = GameFramework::Fsm::IFsm<IWaterItem>;

class WaterMaskStateBase : public GameFramework::Fsm::FsmState<IWaterItem> {
public:
    void OnUpdate(WaterMaskFsm* fsm, float elapseSeconds, float realElapseSeconds) final;

protected:
    virtual void Step(WaterMaskFsm* /*fsm*/, IWaterItem& /*water*/) {}
};

class MaskShowState final : public WaterMaskStateBase {
    void OnEnter(WaterMaskFsm* fsm) override;
    void Step(WaterMaskFsm* fsm, IWaterItem& water) override;
};

class MaskNoIconShowState final : public WaterMaskStateBase {
    void OnEnter(WaterMaskFsm* fsm) override;
    void Step(WaterMaskFsm* fsm, IWaterItem& water) override;
};

class MaskFadeShowState final : public WaterMaskStateBase {
    void OnEnter(WaterMaskFsm* fsm) override;
};

/// Starts the machine of a layer view, for its `IWaterItem::CreateMaskFsm`.
void StartMaskFsm(GameFramework::ComFsmManager<IWaterItem>& machine, IWaterItem* water, const std::string& name);

}  // namespace DrombPuzzle
