#include "games/drawline/data/InsertControl.h"

#include "common/statistics/GameStatistics.h"
#include "games/drawline/data/ConfigMgr.h"
#include "sdk/managers/AdsManager.h"

using namespace CommonGameModule;

namespace Proj_Quib::Insert {

void InsertControl::ShowInsert(bool pauseGame) {
    const SettingConfig& setting = ConfigMgr::Instance().settingConfig;
    if (GameStatisticsExpansion::GameValue(StatisticId::Level) < setting.levelCompleteNumberInsert) return;
    if (levelsThisRun >= setting.levelCompleteNotSaveNumberInsert)
        ZephSDK::AdsManager::Instance().ShowInterst(pauseGame);
}

}  // namespace Proj_Quib::Insert
