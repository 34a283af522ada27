#pragma once
#include "games/parking/data/ConfigMgr.h"
#include "games/parking/data/GameTypes.h"

namespace Proj_Tavik {

/// What differs by test group (the corners of the roads) and by country (how often interstitials come).
class ProcessControl : public Object {
public:
    static ProcessControl& I();
    static void ClearProcessControl();

    /// Chooses `curProcrssConfig`. After the tables were read.
    void InitProcess();
    const ProcessConfig* GetProcessConfig(int platform, int channel) const;
    const ProcessConfig* curProcrssConfig = nullptr;
    bool RoundCorners() const { return curProcrssConfig && curProcrssConfig->isRoundCorner != 0; }
    static CountryProcessType GetInsertSetting() { return countryProcess; }
    void OnCountryCode(const std::string& code);

private:
    static inline Ref<ProcessControl> instance;
    static inline CountryProcessType countryProcess = CountryProcessType::Other;
};

}  // namespace Proj_Tavik
