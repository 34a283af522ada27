#pragma once
#include "engine/scene/Component.h"

namespace GameFramework {

/// Widens the view of the orthographic camera beside it so far that the design's width fits. Once, at the start; it
/// never narrows the view.
class ScreenFitCamera : public Component {
public:
    float devHeight = 12.8f, devWidth = 7.2f;  // world units
    FIELDS(devHeight, devWidth)
    void OnFirstFrame() override;
};

}  // namespace GameFramework
