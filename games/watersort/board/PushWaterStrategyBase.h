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
    Vec2 CupMoveTargetPos;

    PushWaterType CurPushWaterType() const { return pushWaterType; }

    /// What a tap asks: any free layer will do. Notes the colour on both tubes. With `allowSwitch` the pour may turn
    /// into one with the faucet; the source then has another strategy.
    bool CheckIsCanPushTo(CupItemCtrl* target, bool& isTapSwitch, bool allowSwitch);

    // --- source ---
    /// The board's selection becomes the target. The pour is recorded here, before it is seen.
    virtual void ParePushWater();
    /// Follows the target: `toRest` while approaching its place, else where it is now.
    void UpdatePushPos(bool toRest);
    /// Goes on with the current move, to `CupMoveTargetPos`; true on arrival.
    bool CupMoveToTarget();
    /// Drains a frame's worth; false once the pour is over.
    virtual bool Pushing() = 0;
    void ParePushOver();
    virtual void PushOver();

    // --- target ---
    void PareReceiveWater();
    /// Fills a frame's worth; false once all has arrived. `hadRoom` is false where no layer was free.
    bool Receiving(bool& hadRoom);

    void ResetStrategy() { curWaterItem = nullptr; }

protected:
    PushWaterStrategyBase(CupItemCtrl* cup, PushWaterType type) : m_cupItemCtrl(cup), pushWaterType(type) {}

    /// Turns the source towards the target.
    virtual void SetPushPivot() = 0;
    /// Begins a move from where the source is, ending at that tilt.
    void CalSpByT(float seconds, float angle);
    float CurRealSpRatio() const;
    /// Part of a layer that flows in this frame.
    float FrameFlow() const;

    Ref<CupItemCtrl> m_cupItemCtrl;
    Ref<IWaterItem> curWaterItem;  // drained or filled just now

private:
    Vec2 RowOffset(const CupItemCtrl& target) const;

    const PushWaterType pushWaterType;
    Vec2 moveStart;
    float startTilt = 0, endTilt = 0;
    float moveTime = 0, moveSeconds = 0;
};

/// Tilts the source over the target and pours its top run.
class NormalPushStrategy final : public PushWaterStrategyBase {
public:
    explicit NormalPushStrategy(CupItemCtrl* cup) : PushWaterStrategyBase(cup, PushWaterType::NormalPush) {}
    bool Pushing() override;

private:
    void SetPushPivot() override;
    void NextLayer();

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
    float layersLeft = 0;
};

}  // namespace DrombPuzzle
