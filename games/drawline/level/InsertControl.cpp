#include "games/drawline/level/InsertControl.h"

#include "common/statistics/GameStatistics.h"
#include "games/drawline/data/ConfigMgr.h"
#include "games/drawline/data/DovTool.h"
#include "games/drawline/level/LevelProgress.h"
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

void InsertControl::ShowBanner() const {
    if (Levels().CurLevelId() < 3) return;
    ZephSDK::AdsManager::Instance().ShowBanner(1, true);
    DovTool::LogDov("Banner");
}

}  // namespace Proj_Quib::Insert
