#pragma once
#include "engine/input/Input.h"
#include "engine/scene/Component.h"

namespace Proj_Tavik {

class GameManager;
class PlayerControl;

/// Turns fingers into drives: each picks the car under it, and its first real movement says where that goes. While an
/// item is armed, a tap uses it on the car.
class BoardInput : public Component {
public:
    void OnEnabled() override { Input::SetMultiTouch(true); }
    void OnDisabled() override;
    void OnUpdate() override;

private:
    struct Finger {
        Ref<PlayerControl> car;  // none under it
        Vec2 start;
        int frameCount = 0;  // movements reported since the touch
    };
    void OnTouchBegin(const Touch& touch);
    void OnTouchMove(Finger& finger, Vec2 position);
    PlayerControl* PickCarUnderTouch(const Touch& touch) const;
    void UseItemOnCar(PlayerControl& car);
    GameManager& Game() const;

    std::map<int, Finger> fingers;
};

}  // namespace Proj_Tavik
