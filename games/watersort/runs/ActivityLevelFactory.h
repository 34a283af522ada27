#pragma once
#include "framework/core/SingleClass.h"
#include "framework/core/time/NormalTimeHelper.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelEvents.h"
#include "games/watersort/runs/ChanpionshipTCtrl.h"
#include "games/watersort/runs/GiftLevelCtrl.h"
#include "games/watersort/runs/NTreasureLevelCtrl.h"
#include "games/watersort/runs/RaceLevelCtrl.h"
#include "games/watersort/runs/TreasureLevelCtrl.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// The events that run over normal levels, and what they hear.
class ActivityLevelFactory : public GameFramework::SingleClass<ActivityLevelFactory>, public LevelEvents {
public:
    const Ref<RaceLevelCtrl> raceLevelCtrl;
    const Ref<TreasureLevelCtrl> treasureLevelCtrl;
    const Ref<GiftLevelCtrl> giftLevelCtrl;
    const Ref<NTreasureLevelCtrl> nTreasureLevelCtrl;
    const Ref<ChanpionshipTCtrl> chanpionshipTCtrl;

    ActivityLevelFactory();
    ~ActivityLevelFactory() override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

    /// That of the two which is open.
    Competition& OpenCompetition() const;

    /// At the start of a normal level, which belongs to one event at most; reports plain play while none runs.
    void StartActivityLevel();
    void OnLevelWon() override;
    void OnNewLevel() override;
    void OnHome() override;
    void OnOldRecords() override;

private:
    std::array<ActivityLevel*, 5> All() const;
    GameFramework::NormalTimeHelper seconds{GameFramework::TimeType::EverySec};
};

inline ActivityLevelFactory& Events() { return ActivityLevelFactory::Instance(); }

}  // namespace DrombPuzzle
