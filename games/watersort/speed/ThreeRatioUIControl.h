#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/modes/LevelEvents.h"

namespace DrombPuzzle {

/// The offer to pour three times as fast for a while, for a watched video. It isn't built yet: `isOpenThreeRatioCtrl`
/// is off in every process, and all of this then does nothing.
class ThreeRatioUIControl : public GameFramework::ControlBase<ThreeRatioUIControl>, public LevelEvents {
public:
    bool isStart = false;  // a speed of the offer or of the settings is in force
    bool isUnlock() const { return false; }
    int CurTimeCount() const { return 0; }
    int CurRatio() const { return 1; }
    void OpenThreeRatio(int /*ratio*/) {}
    void StopThreeRatio() {}
    void AddTimeCount(int /*seconds*/) {}
};

}  // namespace DrombPuzzle
