#pragma once
#include "engine/scene/Component.h"

namespace Proj_Nolt {

/// Lowers the quality by one step whenever the frame rate has been too low for a long while.
class QualityCheck : public Component {
public:
    int targetFrame = 45;         // frames a second
    int lowFrameNormalTime = 30;  // seconds below that
    FIELDS(targetFrame, lowFrameNormalTime)
    void OnUpdate() override;

private:
    static constexpr float measuringTime = 1.5f;
    float elapsed = 0, slowTime = 0, measuredRate = 0;
    int frameCount = 0;
};

}  // namespace Proj_Nolt
