#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/modes/ActivityLevelFactory.h"
#include "games/watersort/modes/LevelControl.h"

// Services that aren't built yet. They offer nothing, and the rest of the game may call them.

namespace DrombPuzzle {

/// Web requests, one after the other.
class WebRequestTool : public GameFramework::ControlBase<WebRequestTool> {};

/// The daily reward, as a wheel or as cards. Neither is ever due.
class WheelEvDayRewardControl : public GameFramework::ControlBase<WheelEvDayRewardControl> {
public:
    void CheckOpenWheelEvDayRewardUI() {}
};
class EvDayRewardCtrl : public GameFramework::ControlBase<EvDayRewardCtrl> {
public:
    void CheckOpenEvDayRewardUI() {}
};

/// The way to the web games. Its end is also the end of everything that the running game keeps.
class H5GaneEntryControl : public GameFramework::ControlBase<H5GaneEntryControl> {
public:
    bool isGuiding = false;  // the home screen points at the entry
    void CheckIsNeedPopUI() {}
    void OnDispose() override {
        Drop();
        ActivityLevelFactory::Instance().SingleClassToNull();
        LevelControl::AllSingleClassToNull();
    }
};

class HeadSkinUIControl : public GameFramework::ControlBase<HeadSkinUIControl> {};

class DiamondPlaxpuzzleControl : public GameFramework::ControlBase<DiamondPlaxpuzzleControl> {
public:
    void CheckPlaxpuzzleUnlock() {}
};

}  // namespace DrombPuzzle
