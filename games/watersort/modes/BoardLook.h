#pragma once
#include "engine/base/Delegate.h"

namespace DrombPuzzle {

struct CupSizeVConfig;

/// What the board wears just now: what the player has chosen, or what the mode has for everybody.
struct BoardLook {
    int tube = 0;              // its row in "CupSizeVConfig"
    int tubePicture = 0;       // the number in the names of its pictures
    int background = 0;        // likewise
    bool isDark = false;       // the background is
    float insideAlpha = 1;     // how much of the glass shows
    int completionEffect = 0;  // the one that he has chosen; tubes have one of their own, too

    static BoardLook Now();
    /// They run whenever another tube, another background is chosen.
    static void Follow(const Delegate<>& tube, const Delegate<>& background);
    static void Unfollow(const Delegate<>& tube, const Delegate<>& background);

    /// Null where the table lacks the tube.
    const CupSizeVConfig* TubeRow() const;
    /// `isOnBackground`: else it stands in a window, which is light.
    std::string FramePath(bool isOnBackground = true) const;
    std::string InsidePath() const;
    std::string CapName() const;
    /// Skewers have a layout of their own, and so has the background that goes with them.
    static bool IsForSticks();

private:
    int OnBackground() const;
};

}  // namespace DrombPuzzle
