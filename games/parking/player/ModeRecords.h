#pragma once
#include "framework/data/DataManagerBase.h"
#include "games/parking/data/SaveRecords.h"

namespace Proj_Tavik {

/// Progress of the bus levels.
class BusLevelManager : public GameFramework::RecordManager<BusLevelData> {
public:
    BusLevelData& busLevelData = data;
};

/// Nothing fills it yet.
class BossChallengeDataManager : public GameFramework::RecordManager<std::vector<BossChallengeLevelData>> {};

}  // namespace Proj_Tavik
