#pragma once
#include "engine/tween/Tween.h"

namespace DrombPuzzle {

namespace UI::MainMenu {
class CupItem;
}

/// How a whole tube moves around its place without being played: it drops onto the board, and hops. Its liquid joins
/// in. Whoever lifts the tube meanwhile takes it along from where it is.
class TubeHop {
public:
    explicit TubeHop(UI::MainMenu::CupItem* tube) : tube(tube) {}

    void DropIn(float delay);
    void Jump(float height, float delay = 0);
    void Stop() { tween.Stop(), above = 0; }
    /// How high it is above its place now.
    float Above() const { return above; }

private:
    /// `height`: above its place, for each part of the way.
    void Start(std::function<float(float)> height, float seconds, float delay);

    UI::MainMenu::CupItem* tube;
    Tween tween;
    float above = 0;
};

}  // namespace DrombPuzzle
