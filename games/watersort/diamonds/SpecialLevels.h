#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/modes/LevelEvents.h"

namespace DrombPuzzle {

/// Normal levels whose colours shine, and those with a diamond in one tube. There are none yet.
class SpecialLevels : public GameFramework::SingleClass<SpecialLevels>, public LevelEvents {
public:
    bool curIsDiamondLevel = false, curIsShinmingLevel = false;
    std::vector<int> curShinmingColorIds;

    // the level that is being loaded
    void IsShinmingLevel(const std::vector<std::string>& /*tubes*/) {}
    void CheckIsDiamondLevel() {}
    void RecordAlGetDiamond() {}
};

}  // namespace DrombPuzzle
