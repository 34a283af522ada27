#include "games/colourparking/flow/InsertControl.h"

#include "common/statistics/GameStatistics.h"
#include "framework/tools/CLog.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/flow/LevelControl.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/AppUserManager.h"

using namespace CommonGameModule;

namespace Proj_Pelk {

namespace {
int64_t Level() { return GameStatisticsExpansion::EventCount(StatisticId::Level); }
}  // namespace

void InsertControl::ShowBanner() {
    if (Level() <= ConfigMgr::Instance().settingConfig.PopBannerLevel) return;
    ZephSDK::AdsManager::Instance().ShowBanner(1, true);
    CLog::Log("ShowBanner");
}

void InsertControl::HideBanner() {
    ZephSDK::AdsManager::Instance().HideBanner();
    CLog::Log("HideBanner");
}

void InsertControl::ShowInsert(const std::string& name) {
    CLog::LogByColor(1, 0, 0, 1, Format("检测是否插屏，时间间隔:{0}", insertTimer));
    if (!canShowInsert || Level() <= ConfigMgr::Instance().settingConfig.PopInsertLevel) return;
    canShowInsert = false;
    insertTimer = 0;
    ZephSDK::AdsManager::Instance().ShowInterstNew(name, true);
}

bool InsertControl::ShowEvalita() {
    if (LevelControl::I().GetlevelID() != ConfigMgr::Instance().settingConfig.EvaluateLevel + 1) return false;
    return ZephSDK::AppUserManager::Instance().ShowEvaluate_M({});
}

void InsertControl::Updata(float elapseSeconds, float) {
    if (insertTimer >= insertInterval) canShowInsert = true;
    insertTimer += elapseSeconds;
}

}  // namespace Proj_Pelk
