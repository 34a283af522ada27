#pragma once
#include "framework/data/BaseConfig.h"

namespace DrombPuzzle {

/// What a level is like, as `LevelConfig::Difficult` says it; chapters name the kind of their levels by it, too.
enum class DiffType : int { None, Diff, SuperDiff, Mask, MutliCups, FifWater, Normal, Stick, TimeLimt };

/// A level, as the main table and the level files of all modes hold it.
struct LevelConfig : GameFramework::BaseConfig {
    int id = 0;
    int unlockLvCon = 0;
    int cpuLine = 0;                  // rows of tubes
    std::vector<int> cups;            // tubes of each row, top row first
    int cupWaterNum = 0;              // layers that a tube holds
    std::vector<std::string> waters;  // a text for each tube, see CupItemData
    std::vector<std::string> waters_endgame;
    int Difficult = 0;    // a DiffType
    int limitTime = 0;    // seconds
    int levelDiffId = 0;  // group from which challenges draw
    int passCoinNum = 0, savePortCoin = 0;
    int greatStepNum = 0;
    int diffType = 0;  // the difficulty shown to the player
    int comStepNum = 0;
    FIELDS(id, unlockLvCon, cpuLine, cups, cupWaterNum, waters, waters_endgame, Difficult, limitTime, levelDiffId,
           passCoinNum, savePortCoin, greatStepNum, diffType, comStepNum)
};

}  // namespace DrombPuzzle
