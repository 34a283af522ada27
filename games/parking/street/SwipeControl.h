#pragma once
#include "engine/scene/Component.h"

namespace Proj_Tavik {

/// Writes into the log which way a single finger swiped, for testers who read it beside a recording.
class SwipeControl : public Component {
public:
    /// A shorter way than that, along either side of the screen, is a tap.
    static float LeastSwipe(float screenHeight) { return float(int(screenHeight) * 15 / 100); }
    static const char* Name(Vec2 start, Vec2 end, float least);

    void OnFirstFrame() override;
    void OnUpdate() override;

private:
    Vec2 swipeStart, swipeEnd;
    float minSwipeDistance = 0;
};

}  // namespace Proj_Tavik
