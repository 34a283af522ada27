#pragma once
#include <deque>

#include "engine/canvas/Text.h"
#include "engine/scene/Component.h"

namespace Proj_Pelk {

class PlayerControl;

/// A garage that lets its cars out one by one, as soon as there is room before it. The number on its roof says how many
/// are left.
class CarPortMono : public Component {
public:
    Ref<Text> txt_carCount;
    FIELDS(txt_carCount)

    int id = 0;
    /// Cars that stand before it already, switched off; the first comes out first, by so many of its half lengths.
    void Init(const std::vector<PlayerControl*>& cars, float rollsOut);
    /// Soon after the board was built.
    void CheckCarPortHasCar();

    void OnEnabled() override;
    void OnDisabled() override;

private:
    Routine CheckSoon();
    void OnCheckCarPortHasCar();
    bool IsExitBlocked(const PlayerControl& car) const;
    void ShowCount();
    std::deque<Ref<PlayerControl>> heldCars;
    Ref<PlayerControl> released;  // the last one
    RoutineHandle firstCheck;
    float rollsOut = 0;
};

}  // namespace Proj_Pelk
