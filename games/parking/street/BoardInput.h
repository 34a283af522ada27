#pragma once
#include "engine/scene/Component.h"

namespace Proj_Tavik {

class GameManager;
class PlayerControl;

/// Turns a finger into drives: it picks the car under it, and the first real movement says where that goes. While an
/// item is armed, a tap uses it on the car.
class BoardInput : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;

    void OnTouchBegin(float x, float y);
    void OnTouchMove(float x, float y);

private:
    PlayerControl* PickCarUnderTouch(Vec2 screen) const;
    void UseItemOnCar(PlayerControl& car);
    GameManager& Game() const;

    Ref<PlayerControl> selectedCar;
    Vec2 touchStart;
    int frameCount = 0;  // movements reported since the touch
};

}  // namespace Proj_Tavik
