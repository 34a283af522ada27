#pragma once
#include "framework/ui/UI.h"

namespace DrombPuzzle {

struct BoardLook;

/// The tube itself, as the player's skin has it: its rim, and the glass behind the liquid.
class TubeGlass {
public:
    explicit TubeGlass(UIObject* tube) : imgFrame(tube, "imgFrame"), imgInside(tube, "imgInside"), view(tube) {}

    /// `isOnBackground`: else it stands in a window.
    void Wear(const BoardLook& look, bool isOnBackground);
    void RefreshInsideAlpha();
    void Hide();

    Outlet<Image> imgFrame, imgInside;

private:
    UIObject* const view;
};

}  // namespace DrombPuzzle
