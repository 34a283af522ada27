#pragma once
#include "engine/scene/Component.h"

namespace engine {

/// One frame after the other. The order within a frame is relied on everywhere:
/// messages, fixed steps, pointer and keys, first-frame hooks, updates, due waits and next-frame routines, tweens, late
/// updates, layout and meshes, drawing, end-of-frame routines, destruction.
class FrameLoop {
public:
    /// One frame, `seconds` after the last; what tests call.
    static void Step(float seconds = 1.f / 60);
    /// Steps until the app is asked to quit, at the target frame rate; none while the app is in the background.
    static void Run();
    /// Seconds that physics catch up with at most after a long frame, or they would never arrive.
    static inline float mostCatchUp = 1.f / 3;
    static void SetFocus(bool focused);
    static bool Focused();
    static void SetPaused(bool paused);  // in the background; that time is not in the next delta
    static bool Paused();
    /// Frames a second: fewer while a `CalmScreen` is all there is to see and nobody has touched anything for a while.
    static int Rate();
};

/// On a screen where only ornaments move by themselves: a menu, a home screen. While it shows and nobody touches
/// anything, half as many frames spare the battery, and nobody sees it.
class CalmScreen : public Component {
public:
    void OnEnabled() override;
    void OnDisabled() override;
};

}  // namespace engine
