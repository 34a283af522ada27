#pragma once
#include "engine/scene/Component.h"

namespace GameFramework {

/// Widens the view of the camera beside it on screens that are taller than the design, so that the design's width stays
/// visible. Once, at the start.
class CameraAdjust : public Component {
public:
    int ManualWidth = 720, ManualHeight = 1280;
    FIELDS(ManualWidth, ManualHeight)
    void OnFirstFrame() override;
};

/// Keeps a panel clear of the notch. A screen more than twice as long as wide counts as one with a notch of 85 units.
class AdaptiveBangs : public Component {
public:
    bool IsNeedAdaptiveBangs = false;  // off: only tells the app's settings
    bool IsDoubleEnded = false;        // the opposite edge, too
    FIELDS(IsNeedAdaptiveBangs, IsDoubleEnded)
    void OnFirstFrame() override;

    void Adapt(SceneObject* panel) const;
    /// Long side through short side.
    static float ComputeScreenRatio();
    static inline float currScreenRote = 0;
};

}  // namespace GameFramework
