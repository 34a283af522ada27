#include "games/drawline/level/InsertControl.h"

#include "common/statistics/GameStatistics.h"
#include "games/drawline/data/ConfigMgr.h"
#include "sdk/managers/AdsManager.h"

using namespace CommonGameModule;

namespace Proj_Quib::Insert {

bool InsertControl::ShowInsert(bool pauseGame) {
    const SettingConfig& setting = ConfigMgr::Instance().settingConfig;
    if (GameStatisticsExpansion::GameValue(StatisticId::Level) < setting.levelCompleteNumberInsert ||
        levelsThisRun < setting.levelCompleteNotSaveNumberInsert)
        return false;
    ZephSDK::AdsManager::Instance().ShowInterst(pauseGame);
    return true;
}

}  // namespace Proj_Quib::Insert
