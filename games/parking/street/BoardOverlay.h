#pragma once
#include "engine/base/Base.h"

namespace Proj_Tavik {

class PlayerControl;

/// What the board shows above itself on the canvas: faces over cars, and the finger that shows what to do. The window
/// derives from it and enters itself in `open`; without it all of this is quiet.
class BoardOverlay {
public:
    static inline Ref<BoardOverlay> open;

    /// A face that pops up over a car that was bumped or has to wait.
    virtual void ShowEmoji(PlayerControl& car) = 0;
    /// A happy one, which goes along with it.
    virtual void ShowEmojiFollow(PlayerControl& car) = 0;
    virtual void HideEmojiFollow() = 0;
    /// The finger drags from `start` half a car's length along `direction`, again and again; `onStepComplete` after
    /// each time.
    virtual void ShowGuide(PlayerControl& car, Vec3 start, Vec3 direction, float seconds,
                           std::function<void()> onStepComplete) = 0;
    virtual void StopGuide() = 0;
    virtual void HideFinger() = 0;

    static void HideFollowers() {
        if (open) open->HideEmojiFollow();
    }

protected:
    virtual ~BoardOverlay() = default;
};

}  // namespace Proj_Tavik
