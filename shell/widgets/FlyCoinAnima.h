#pragma once
#include "engine/tween/Tween.h"

/// Coins that burst out of a group and fly to the purse. A member of the screen that shows them.
class FlyCoinAnima {
public:
    FlyCoinAnima() = default;
    FlyCoinAnima(const FlyCoinAnima&) = delete;
    ~FlyCoinAnima() { KillAnimaSqe(); }

    /// `coins`: the group, whose children fly.
    void Set(SceneObject* coins, SceneObject* flyTo, std::function<void()> onStart, std::function<void()> onComplete);
    void Set(SceneObject* coins, Vec3 flyTo, std::function<void()> onStart, std::function<void()> onComplete);
    void UpdateTargetPos(Vec3 position) { targetPos = position; }
    void SetAfterCoinFlyCom(std::function<void()> action) { onFlyComplete = std::move(action); }

    /// Does nothing while they fly.
    void StartFlyCoin();
    /// The coins stay where they are; nothing is called.
    void KillAnimaSqe();

private:
    void FlightOver();

    Ref<SceneObject> coinRoot, target;
    Vec3 targetPos;  // without a target
    std::function<void()> onFlyStart, onFlyComplete;
    std::vector<Ref<SceneObject>> coinRects;
    std::optional<Sequence> flySequence;
};
