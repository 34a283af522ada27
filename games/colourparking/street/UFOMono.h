#pragma once
#include "engine/scene/SceneObject.h"
#include "engine/tween/Tween.h"

namespace Proj_Pelk {

class ParkingMono;
class PlayerControl;

/// Comes when the player calls it, waits for him to choose a car, and carries that to the VIP spot.
class UFOMono : public Component {
public:
    static UFOMono* Instance() { return instance.Get(); }
    /// In sight, until the player taps a car.
    void AwaitCar();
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
    Tween hovering;
    bool isBusy = false;
    static inline Ref<UFOMono> instance;
};

}  // namespace Proj_Pelk
