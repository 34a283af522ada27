#include "games/colourparking/flow/InsertControl.h"

#include "framework/tools/CLog.h"
#include "games/colourparking/data/ConfigMgr.h"
#include "games/colourparking/flow/LevelControl.h"
#include "sdk/managers/AdsManager.h"
#include "sdk/managers/AppUserManager.h"

namespace Proj_Pelk {

void InsertControl::ShowBanner() {
    if (LevelControl::I().GetlevelID() <= Setting().PopBannerLevel) return;
    ZephSDK::AdsManager::Instance().ShowBanner(1, true);
    CLog::Log("ShowBanner");
}

void InsertControl::HideBanner() {
    ZephSDK::AdsManager::Instance().HideBanner();
    CLog::Log("HideBanner");
}

void InsertControl::ShowInsert(const std::string& name) {
    CLog::LogByColor(1, 0, 0, 1, Format("检测是否插屏，时间间隔:{0}", insertTimer));
    if (!canShowInsert || LevelControl::I().GetlevelID() <= Setting().PopInsertLevel) return;
    canShowInsert = false;
    insertTimer = 0;
    ZephSDK::AdsManager::Instance().ShowInterstNew(name, true);
}

bool InsertControl::ShowEvalita() {
    if (LevelControl::I().GetlevelID() != Setting().EvaluateLevel + 1) return false;
    return ZephSDK::AppUserManager::Instance().ShowEvaluate_M({});
}

void InsertControl::Updata(float elapseSeconds, float) {
    if (insertTimer >= insertInterval) canShowInsert = true;
    insertTimer += elapseSeconds;
}

}  // namespace Proj_Pelk
