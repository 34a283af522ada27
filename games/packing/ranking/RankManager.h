#pragma once
#include "common/timers/DayWindow.h"
#include "framework/data/DataManagerBase.h"
#include "framework/tools/BigInteger.h"

namespace Proj_Sarn {

/// The player's place in the world ranking, as it is saved.
struct RankData {
    int playerCurRank = 0;       // 1 is the best; 0 is none yet
    std::string curPlayerScore;  // digits, in hundredths of a point
    int64_t getDayLimitTimeSpam_Max = 0,
            getDayLimitTimeSpam_Min = 0;  // the day of the last update: its last second, its first
    FIELDS(playerCurRank, curPlayerScore, getDayLimitTimeSpam_Max, getDayLimitTimeSpam_Min)
};

class RankManager : public GameFramework::RecordManager<RankData> {
public:
    BigInteger score;  // what the record tells as text

    void UpdateDataCallBack(const std::string& json) override;
    void OnSave() override;
    /// That of the last daily update.
    CommonGameModule::DayWindow Day() { return {data.getDayLimitTimeSpam_Min, data.getDayLimitTimeSpam_Max}; }
    /// The daily update is done for today.
    void UpdateLimTimeSpan();
};

}  // namespace Proj_Sarn
