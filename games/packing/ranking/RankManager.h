#pragma once
#include "common/timers/DayWindow.h"
#include "framework/data/DataManagerBase.h"
#include "framework/tools/BigInteger.h"

namespace Proj_Sarn {

/// The player's place in the world ranking, as it is saved, and the day of its last update.
struct RankData : CommonGameModule::DayWindow {
    int playerCurRank = 0;       // 1 is the best; 0 is none yet
    std::string curPlayerScore;  // digits, in hundredths of a point
    FIELDS(playerCurRank, curPlayerScore, getDayLimitTimeSpam_Max, getDayLimitTimeSpam_Min)
};

class RankManager : public GameFramework::RecordManager<RankData> {
public:
    BigInteger score;  // what the record tells as text

    void UpdateDataCallBack(const std::string& json) override;
    void OnSave() override;
    /// The daily update is done for today.
    void UpdateLimTimeSpan();
};

}  // namespace Proj_Sarn
