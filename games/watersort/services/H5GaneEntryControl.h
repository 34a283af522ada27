#pragma once
#include "framework/core/ControlBase.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/runs/ActivityLevelFactory.h"

namespace DrombPuzzle {

/// The way to the web games, which isn't open yet. Its end is also the end of everything that the running game keeps.
class H5GaneEntryControl : public GameFramework::ControlBase<H5GaneEntryControl>, public LevelEvents {
public:
    bool isGuiding = false;  // the home screen points at the entry
    void OnDispose() override {
        Drop();
        ActivityLevelFactory::Instance().SingleClassToNull();
        LevelControl::AllSingleClassToNull();
    }
};

}  // namespace DrombPuzzle
