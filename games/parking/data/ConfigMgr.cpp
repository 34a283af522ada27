#include "games/parking/data/ConfigMgr.h"

#include "framework/tools/CLog.h"
#include "sdk/managers/AppInfoManager.h"

namespace Proj_Tavik {

// Here, as dozens of tables cost the compiler a second in each file that could make or end them.
ConfigMgr::ConfigMgr() = default;
ConfigMgr::~ConfigMgr() = default;

void ConfigMgr::ReadAll() {
    Read(dicAIName, dicBossChallengeLevel, dicHardLevel, dicLevelGenerateRule, dicSceneModel, dicSceneModelRandom,
         dicBLLActivity, dicBLLTask, dicChristmasAct, dicRoadTripAct, dicGameTask, dicDayTask, dicBusChallengeLevel,
         dicLevelCamera, dicLevel, dicArea, dicProcesChannel, dicCountry, dicMLanguageImage, dicBoxReward,
         dicRewardPool, dicPatrol, dicConstant, dicProductItem, dicLuckyReward, dicChallengeLevel, dicUIMonitorConfig,
         dicLargeNum, dicGuide, dicTravelLevel, dicPostCard, dicAudio, dicSignIn, dicVChallengeLevel, dicProcess,
         dicEffect, dicSkinMall, dicSkinMallUnlockGold, dicDecorate);
    ReadOne(pubActivitySettingConfig);
    ReadOne(settingConfig);
    FileCountries();
    FileDecorations();
    for (const auto& [id, row] : dicPatrol) patrolData_dic[row.type].push_back(&row);
    FileSkins();
}

void ConfigMgr::FileCountries() {
    for (const auto& [id, row] : dicCountry)
        if (row.IsAIRandom == 1) countryConfigList.push_back(&row);
    CLog::LogByColor(0, 1, 0, 1, Format("InitCountryListCount:{0}", countryConfigList.size()));
}

void ConfigMgr::FileDecorations() {
    for (const auto& [id, row] : dicDecorate)
        if (!area_DecorateDic[row.type].Add(id, &row)) Log::Error(Format("已经包含了key:{0}", id));
}

void ConfigMgr::FileSkins() {
    dicSkinMallAfterProcessCheck = dicSkinMall;
    using ZephSDK::AppInfoManager;
    if (AppInfoManager::Instance().IsInstallVersion()) return;
    // In these versions every player had the first car.
    const std::string installed = AppInfoManager::Instance().GetInstallVersion();
    for (const char* old :
         {"1.101", "1.201", "1.301", "1.401", "1.501", "1.601", "1.701", "1.801", "1.811", "1.821", "1.831", "1.842"})
        if (installed.find(old) != std::string::npos)
            if (ISkin* first = dicSkinMallAfterProcessCheck.Find(1000)) first->skin_unlock_tp = -1;
}

int ConfigMgr::Constant(ConstantConfig::Id id, int otherwise) const {
    const ConstantConfig* row = dicConstant.Find(int(id));
    return row ? row->value : otherwise;
}

OrderedMap<int, std::string> ConfigMgr::GetLargNum() const {
    OrderedMap<int, std::string> names;
    for (const auto& [mag, row] : dicLargeNum) names.Add(mag, row.magName);
    return names;
}

void ConfigMgr::InitCountryRandomList(const std::string& countryCode) {
    for (const auto& [id, row] : dicCountry) {
        // Phones write it in small or in large letters.
        if (row.countryCode.empty() || !EqualNoCase(row.countryCode.front(), countryCode)) continue;
        PlayerCountryId = id;
        std::erase(countryConfigList, &row);
        break;
    }
    CLog::LogByColor(0, 1, 0, 1, Format("InitCountryRandomList PlayerCountryId:{0}", PlayerCountryId));
}

}  // namespace Proj_Tavik
