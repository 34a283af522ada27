#pragma once
#include "framework/data/BaseConfig.h"

namespace DrombPuzzle {

/// A level, as the main table and the level files of all modes hold it.
struct LevelConfig : GameFramework::BaseConfig {
    int id = 0;
    int unlockLvCon = 0;
    int cpuLine = 0;                     // rows of tubes
    std::vector<int> cups;               // tubes of each row, top row first
    int cupWaterNum = 0;                 // layers that a tube holds
    std::vector<std::string> waters;     // a text for each tube, see CupItemData
    std::vector<std::string> waters_endgame;
    int Difficult = 0;                   // 1 hard, 2 very hard, 3 covered, 5 five layers, 7 sticks, 8 against the clock
    int limitTime = 0;                   // seconds
    int levelDiffId = 0;                 // group from which challenges draw
    int passCoinNum = 0, savePortCoin = 0;
    int greatStepNum = 0;
    int diffType = 0;                    // the difficulty shown to the player
    int comStepNum = 0;
    FIELDS(id, unlockLvCon, cpuLine, cups, cupWaterNum, waters, waters_endgame, Difficult, limitTime, levelDiffId,
           passCoinNum, savePortCoin, greatStepNum, diffType, comStepNum)
};

}  // namespace DrombPuzzle
