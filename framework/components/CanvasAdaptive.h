#pragma once
#include "engine/scene/Component.h"

namespace GameFramework {

/// Decides on a root canvas whether the design's width or its height governs, also when the screen changes, and tells
/// the app the orientation of the design. On portrait screens that are wider than the design the height does; else the
/// width.
class CanvasAdaptive : public Component {
public:
    float widthControlsHeightFactor = 0;  // match value of the canvas while the width governs
    float heightControlsWidthFactor = 1;
    bool isHeightCtrWidthFixedWidth = true;
    FIELDS(widthControlsHeightFactor, heightControlsWidthFactor, isHeightCtrWidthFixedWidth)

    void OnCreated() override;
    void OnUpdate() override;

private:
    void Adapt();
    Routine PrintDesignResolutionInfo();
    float AspectWhRatio = 0;
};

}  // namespace GameFramework
