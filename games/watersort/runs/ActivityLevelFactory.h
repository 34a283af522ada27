#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/runs/ActivityLevel.h"

namespace DrombPuzzle {

/// The events that run over normal levels, and what they hear.
class ActivityLevelFactory : public GameFramework::SingleClass<ActivityLevelFactory>, public LevelEvents {
public:
    const Ref<ActivityLevel> raceLevelCtrl, treasureLevelCtrl, giftLevelCtrl, nTreasureLevelCtrl, chanpionshipTCtrl;

    ActivityLevelFactory();
    ~ActivityLevelFactory() override;

    /// At the start of a normal level, which belongs to one event at most; reports plain play while none runs.
    void StartActivityLevel();
    void OnLevelWon() override;
    void OnNewLevel() override;
    void OnHome() override;
    void SingleClassToNull();
    static std::vector<HomeEntry> HomeEntries();

private:
    std::array<Ref<ActivityLevel>, 5> All() const;
};

}  // namespace DrombPuzzle
