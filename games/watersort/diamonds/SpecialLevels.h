#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/modes/LevelEvents.h"

namespace DrombPuzzle {

struct LevelData;

/// Normal levels whose colours shine, and those with a diamond in one tube. Each kind comes every few levels; a level
/// that was one stays one when it is played again.
class SpecialLevels : public GameFramework::SingleClass<SpecialLevels>, public LevelEvents {
public:
    bool curIsDiamondLevel = false, curIsShinmingLevel = false;

    bool IsAlreadyShinming() const;
    void CheckShinmingIsUnlock();
    void OnNewLevel() override;
    void OnLayOut(const std::vector<std::string>& tubes) override;
    /// One of the tubes that can be completed gets the diamond.
    void OnBoard() override;
    void OnDiamond(CupItemCtrl& tube) override;

    // --- the level that is being loaded ---
    /// Decides whether it shines, and which of its colours.
    bool IsShinmingLevel(const std::vector<std::string>& tubes);
    void CheckIsDiamondLevel();
    /// The diamond of this level has come out of its tube.
    void RecordAlGetDiamond();

private:
    void AddShinmingLevelGap();
    void AddDiamondLevelGap();
};

}  // namespace DrombPuzzle
