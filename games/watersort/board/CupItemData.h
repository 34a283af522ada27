#pragma once
#include <string>
#include <vector>

#include "engine/base/Maths.h"
#include "games/watersort/board/BoardRules.h"

namespace DrombPuzzle {

/// A tube of the running level. Its text lists the layers from the bottom up: "4/1/1/3", "#" or nothing for an empty
/// tube; a layer "0" ends it. Kept boards carry a flag with each layer, 1 for a covered one: "5_1/5_0/7_0/0_0".
struct CupItemData {
    CupItemData();  // with the capacity of the current level

    int index = 0;  // place on the board
    std::string waterDates;
    std::vector<int> waterInfo;  // colour of each slot, 0 for an empty one
    std::vector<int> maskInfo;   // 1 for a covered layer; empty where the text carries no flags
    int waterNum = 0;            // capacity
    int lineIndex = 0;
    float parentRectY = 0;  // of its row; the view sets it
    Vec2 initPos;
    PushDir curReceiveDir = PushDir::None, curPushDir = PushDir::None;
    int operateWaterNum = 0;  // layers still moving in the current pour
    bool isCom = false;       // nothing left to do: empty, or full with one colour
    bool isFillCom = false;   // full with one colour
    bool isNeedInitShowEff = false;

    /// Reads the text into the slots, in the colours of the running mode, and enters the layers into the level's
    /// record.
    void InitWaterInfo();
};

}  // namespace DrombPuzzle
