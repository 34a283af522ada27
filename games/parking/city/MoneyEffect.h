#pragma once
#include "engine/draw/Camera.h"
#include "engine/scene/SceneObject.h"
#include "framework/core/pools/NormalPool.h"

namespace Proj_Tavik {

/// Coins that burst out of one point and fly to another.
struct MoneyFlight {
    Vec3 orignalPos;                      // in the world, or on the screen's canvas with `isUI`
    int firstAngel = 0, lastAngel = 359;  // degrees into which they burst
    int maxNum = 10;
    Vec3 targetPos;                          // in the world of the canvas
    std::function<void(int)> callback = {};  // for each coin that arrives, with how many have
    Ref<Camera> renderCamera = {};           // that sees `orignalPos`; the main one where there is none
    float delayDestroy = 0;                  // seconds for which the effect stays after the last coin
    bool isUI = false;
};

/// One burst at a time; afterwards it goes back to its pool.
class MoneyEffect : public Component {
public:
    Ref<SceneObject> rect;         // put where the coins come from
    Ref<SceneObject> moneyParent;  // they burst around it
    Ref<SceneObject> moneyBoom;    // the coin to copy
    FIELDS(rect, moneyParent, moneyBoom)

    void SetPool(GameFramework::ObjectPool::NormalPool* usedPool) { pool = usedPool; }
    void SetOrignal(MoneyFlight wanted);

private:
    Vec2 StartOnCanvas() const;
    Routine Burst();
    void FlyToTarget(SceneObject* coin);
    void OnArrived(SceneObject* coin);
    void GiveBack();

    MoneyFlight flight;
    int arrived = 0;
    Ref<GameFramework::ObjectPool::NormalPool> pool;
};

struct CustomEffectControl {
    /// Begins once the effect has loaded; all in unscaled time.
    static void CreateMoneyEffect(MoneyFlight flight);
    /// Ends the effects that still run, too: their last coins don't arrive.
    static void Dispose();

private:
    static inline Ref<GameFramework::ObjectPool::NormalPool> pool;
    static inline Ref<SceneObject> atRest;
};

}  // namespace Proj_Tavik
