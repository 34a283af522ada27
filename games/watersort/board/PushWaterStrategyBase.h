#pragma once
#include "engine/base/Maths.h"
#include "engine/base/Object.h"
#include "games/watersort/board/BoardRules.h"

namespace DrombPuzzle {

class CupItemCtrl;
class IWaterItem;

/// Whether a tube may pour into another, how many layers move, and how source and target move and fill meanwhile.
/// Each tube has one; that of the target fills it.
class PushWaterStrategyBase : public Object {
public:
    int ParePushColorID = 0;  // colour that is poured or received

    PushWaterType CurPushWaterType() const { return pushWaterType; }

    /// What a tap asks: any free layer will do. Notes the colour on both tubes. With `allowSwitch` the pour may turn into
    /// one with the faucet; the source then has a new strategy.
    bool CheckIsCanPushTo(CupItemCtrl* target, bool& isTapSwitch, bool allowSwitch);
    /// What a hint asks: see `CanPour`.
    bool CheckIsCanPushTo(CupItemCtrl* target);

    // --- source ---
    virtual void ParePushWater();
    /// A step of the current move; true on arrival.
    bool CupMoveToTarget() { return MoveCup(CupMoveTargetPos, moveSpeed); }
    /// Follows the target: `toRest` while approaching its place, else where it is now.
    void UpdatePushPos(bool toRest);
    void ForceCupToTarget();
    /// Drains a frame's worth; false once the pour is over.
    virtual bool Pushing() = 0;
    virtual void ParePushOver();
    virtual void PushOver();

    // --- target ---
    void PareReceiveWater();
    /// Fills a frame's worth; false once all has arrived. `hadRoom` is false where no layer was free.
    bool Receiving(bool& hadRoom);
    void ReceiveOver();

    void ResetStrategy() { curWaterItem = nullptr; }

    Vec2 CupMoveTargetPos;

protected:
    PushWaterStrategyBase(CupItemCtrl* cup, PushWaterType type) : m_cupItemCtrl(cup), pushWaterType(type) {}

    virtual int CurCanPushNum() const;
    virtual void SetPushPivot() = 0;
    virtual bool MoveCup(Vec2 target, float speed);
    virtual void CalSpByT(Vec2 target, float seconds, float angle);
    void CalCanPushWaterNum();
    float CurRealSpRatio() const;
    /// Layers that flow in this frame.
    float FrameFlow() const;

    Ref<CupItemCtrl> m_cupItemCtrl;
    PushWaterType pushWaterType;
    float moveDis = 0, moveSpeed = 0;
    float stepAmount = 0;   // length of the last move step, or the part of a layer drained in the last pour step
    Ref<IWaterItem> curWaterItem;
    float rotPerUnit = 0;   // tilt for each unit of movement, or for a whole layer
    float targetAngle = 0;
    float tempValue = 0;    // part of a layer carried within the frame
};

/// Tilts the source over the target and pours its top run.
class NormalPushStrategy final : public PushWaterStrategyBase {
public:
    explicit NormalPushStrategy(CupItemCtrl* cup) : PushWaterStrategyBase(cup, PushWaterType::NormalPush) {}
    void ParePushWater() override;
    bool Pushing() override;
    void ParePushOver() override;

private:
    void SetPushPivot() override;
    bool MoveCup(Vec2 target, float speed) override;
    void CalSpByT(Vec2 target, float seconds, float angle) override;

    float startAngle = 0, endAngle = 0;  // while the current layer drains
};

/// The faucet: drains the bottom run without tilting; the column sinks.
class TapPushStrategy final : public PushWaterStrategyBase {
public:
    explicit TapPushStrategy(CupItemCtrl* cup) : PushWaterStrategyBase(cup, PushWaterType::TapPush) {}
    void ParePushWater() override;
    bool Pushing() override;
    void PushOver() override;

private:
    void SetPushPivot() override;

    int pushNum = 0;
};

}  // namespace DrombPuzzle
