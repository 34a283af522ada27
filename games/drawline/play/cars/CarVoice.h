#pragma once
#include "engine/scene/SceneObject.h"

namespace Proj_Quib {

class Car;
class CarView;

/// What a driving car is heard to do, beside its `CarView`: it rolls over the line, lands, and gulps where the road
/// ends.
class CarVoice : public Component {
public:
    void OnFirstFrame() override;
    void OnUpdate() override;
    void OnDisabled() override { Roll(false); }

private:
    void Roll(bool on);
    void Land(Vec2 at, float fall);
    Ref<Car> car;
    Ref<CarView> view;
    int rolling = 0;  // its sound
    float fallSpeed = 0, quietUntil = 0, bravely = 0, offLine = 1;
};

}  // namespace Proj_Quib
