#pragma once
#include "engine/anim/BodySprings.h"
#include "engine/scene/SceneObject.h"

namespace Proj_Quib {

/// The pencil at the end of the line. Its object stands in each level, hidden until a finger draws.
class PencilView : public Component {
public:
    void Down(Vec2 at);
    /// With an obstacle under the finger it stays at the edge and trembles.
    void Follow(Vec2 at, Vec2 finger);
    void Lift();
    void SetEmpty();

    void OnUpdate() override;

private:
    Vec2 place;
    Spring lean;
    float speed = 0, trembling = 0, clock = 0;
    bool held = false, empty = false, scraped = false;
};

}  // namespace Proj_Quib
