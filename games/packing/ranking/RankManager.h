#pragma once
#include "framework/data/DataManagerBase.h"

namespace Proj_Sarn {

/// The player's place in the world ranking, as it is saved.
struct RankData {
    int playerCurRank = 0;
    std::string curPlayerScore;
    int64_t getDayLimitTimeSpam_Max = 0, getDayLimitTimeSpam_Min = 0;
    FIELDS(playerCurRank, curPlayerScore, getDayLimitTimeSpam_Max, getDayLimitTimeSpam_Min)
};
class RankManager : public GameFramework::RecordManager<RankData> {};

}  // namespace Proj_Sarn
