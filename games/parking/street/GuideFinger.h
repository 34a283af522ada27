#pragma once
#include "engine/scene/Component.h"
#include "games/parking/street/ExitSearch.h"

namespace Proj_Tavik {

/// Shows the player a car that can leave, until it is told to stop. Looks anew after each pass of the finger, and each
/// second while nobody can.
class GuideFinger : public Component {
public:
    void ShowFirstGuide() { TipsGuide(); }
    void TipsGuide();
    void StopGuide();
    bool IsOn() const { return on; }

private:
    void ShowFinger();
    Routine TryAgain();
    ExitSearch search;
    RoutineHandle retry;
    bool on = false;
    uint32_t round = 0;  // what an earlier one still calls counts no more
};

}  // namespace Proj_Tavik
