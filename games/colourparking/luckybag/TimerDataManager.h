#pragma once
#include "framework/data/DataManagerBase.h"

namespace Proj_Pelk {

struct TimerData {
    int64_t preLuckBagClaimDT = 0;  // midnight of the day on which the last lucky bag was claimed
    FIELDS(preLuckBagClaimDT)
};

class TimerDataManager : public GameFramework::RecordManager<TimerData> {
public:
    int64_t preLuckyBagClaimDT() const { return data.preLuckBagClaimDT; }
    void SetPreLuckyBagClaimDT(int64_t day) {
        data.preLuckBagClaimDT = day;
        OnSave();
    }
};

}  // namespace Proj_Pelk
