#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace Proj_Pelk {

class ParkingMono;
class PlayerControl;

/// Carries a car to the VIP spot.
class UFOMono : public Component {
public:
    static UFOMono* Instance() { return instance.Get(); }
    bool IsBusy() const { return isBusy; }
    /// A new board: it lets go of what it carries and is gone.
    void Reset();

    void OnCreated() override;
    void OnDestroyed() override;

private:
    void OnMoveCarToVipParking(const Args& args);
    void PickUp();
    void SetDown();
    void FlyAway();
    Ref<SceneObject> ufoEffect, carParent;
    Ref<PlayerControl> car;
    Ref<ParkingMono> vipParking;
    Sequence flight;
    bool isBusy = false;
    static inline Ref<UFOMono> instance;
};

}  // namespace Proj_Pelk
