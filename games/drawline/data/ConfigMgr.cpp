#include "games/drawline/data/ConfigMgr.h"

#include "framework/tools/CLog.h"
#include "sdk/managers/AppInfoManager.h"

namespace Proj_Quib {

// Here, as dozens of tables cost the compiler a second in each file that could make or end them.
ConfigMgr::ConfigMgr() = default;
ConfigMgr::~ConfigMgr() = default;

void ConfigMgr::ReadAll() {
    Read(dicAIName, dicAISpeed, dicRaceRankAward, dicLevelSceneBg, dicLevel, dicLevelOrder, dicCarGas, dicDeadTip,
         dicCarSkin, dicSpecialLevel, dicSkin);
    ReadOne(settingConfig);
    ReadOnlineParams();
}

void ConfigMgr::ReadOnlineParams() {
    // Only a number of 0 or less switches off.
    const auto on = [](const std::string& text) { return ParseInt(text).value_or(1) > 0; };
    const std::string race = ZephSDK::AppInfoManager::GetOnlineConfigParams("IsOpenRace");
    const std::string insert = ZephSDK::AppInfoManager::GetOnlineConfigParams("ShowReplayInsert");
    isOpenRace = on(race);
    ShowInsetONline = on(insert);
    CLog::LogByColor(0, 1, 0, 1, "获取在线参数：", "IsOpenRace", race, "ShowReplayInsert", insert);
}

}  // namespace Proj_Quib
