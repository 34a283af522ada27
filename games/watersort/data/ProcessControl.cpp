#include "games/watersort/data/ProcessControl.h"

#include "framework/core/settings/GlobalData.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/watersort/data/ConfigMgr.h"
#include "sdk/managers/AppInfoManager.h"

namespace DrombPuzzle {

void ProcessControl::InitChannelData() {
    constexpr int onlyProcess = 2001;  // every channel plays it
    channelInfo = ZephSDK::AppInfoManager::Instance().GetAppChannel_Override();
    platform = GameFramework::AppSetting::EPlatformType;
    channelType = ChannelType::ChannelA;
    if (GameFramework::GlobalData::IsReleaseVersion()) isVideoStickModel = false;
    CLog::Log(Format("当前发布平台为:{0}：{1}", IsGooglePlatform(), platform));
    CLog::Log(Format("ProcessControl.I.IsRPAndroidPlatform:{0}", IsRPAndroidPlatform()));

    if (const ProcessDyConfig* row = ConfigMgr::Instance().dicProcessDy.Find(onlyProcess))
        curDyProcessConfig = *row;
    else
        CLog::Error("ProcessDyConfig: row " + ToText(onlyProcess) + " is missing, all features stay off");
    // Only that store's tables may ask for it. No screen does anything about it: `isRemoveHome` decides.
    if (platform != EReleasePlatform::RPGoogle) curDyProcessConfig.isRemoveHomeUI = 0;
    CLog::Log("当前发布平台为：" + ToText(platform) + " 渠道为：" + ToText(channelType) + " 流程为：" +
              ToText(curDyProcessConfig.ProcessID));
    ReadSwitches();
}

void ProcessControl::ReadSwitches() {
    const ProcessDyConfig& row = curDyProcessConfig;
    CurProcessData& now = curProcessData = {};
    const std::pair<bool CurProcessData::*, int ProcessDyConfig::*> switches[] = {
        {&CurProcessData::isOpenThreeRatioInMainFun, &ProcessDyConfig::isOpenThreeRatio},
        {&CurProcessData::isOpenThreeRatioInSet, &ProcessDyConfig::isOpenThreeRatioInSet},
        {&CurProcessData::isOpenDairlyModel, &ProcessDyConfig::isOpenDairlyModel},
        {&CurProcessData::isOpenNewYearActivity, &ProcessDyConfig::isOpenNewYearActivity},
        {&CurProcessData::isOpenValentineActivity, &ProcessDyConfig::isOpenValentineActivity},
        {&CurProcessData::isOpenSelectLevel, &ProcessDyConfig::isOpenSelectLv},
        {&CurProcessData::isOpenWaterMask, &ProcessDyConfig::isOpenWaterMask},
        {&CurProcessData::isOpenNewUserFirstEnter, &ProcessDyConfig::isNewUseFirstEnter},
        {&CurProcessData::isMergeDiffLvFlag, &ProcessDyConfig::isMergetDiffLv},
        {&CurProcessData::isOpenArchieve, &ProcessDyConfig::isOpenArchieve},
        {&CurProcessData::isOpenChampionship, &ProcessDyConfig::isOpenChampionship},
        {&CurProcessData::isOpenNewPop, &ProcessDyConfig::isOpenNewPop},
        {&CurProcessData::isOpenDeadReplay, &ProcessDyConfig::isOpenDeadReplay},
        {&CurProcessData::isOpenRestartPop, &ProcessDyConfig::isOpenRestartPop},
        {&CurProcessData::isOpenSpecialGift, &ProcessDyConfig::isOpenSpecialGift},
        {&CurProcessData::isOpenNTreasure, &ProcessDyConfig::isOpenNTreasure},
        {&CurProcessData::isOpenNEveryChall, &ProcessDyConfig::isOpenNEveryChall},
        {&CurProcessData::isShowRank, &ProcessDyConfig::isShowRank},
        {&CurProcessData::isOpenOnTimelevel, &ProcessDyConfig::isOpenOnTimelevel},
        {&CurProcessData::isOpenTrophyChall, &ProcessDyConfig::isOpenTrophyChall},
        {&CurProcessData::isOpenTrophyChall_N, &ProcessDyConfig::IsOpenTrophyChall_N},
        {&CurProcessData::isAddBubbyEff, &ProcessDyConfig::isAddBubbyEff},
        {&CurProcessData::isAddRearrItem, &ProcessDyConfig::isAddRearrItem},
        {&CurProcessData::openQuickPassLv, &ProcessDyConfig::openQuickPassLv},
        {&CurProcessData::isOpenDragPush, &ProcessDyConfig::isOpenDragPush},
        {&CurProcessData::isUseNewWarterWave, &ProcessDyConfig::IsUseNewWarterWave},
        {&CurProcessData::isUseReTap, &ProcessDyConfig::IsUseReTap},
        {&CurProcessData::isUseNewResReaIcon, &ProcessDyConfig::IsUseNewResReaIcon},
        {&CurProcessData::isOpenSkipLevel, &ProcessDyConfig::IsOpenSkipLevel},
        {&CurProcessData::tipItemUsePop, &ProcessDyConfig::TipItemUsePop},
        {&CurProcessData::isOpenEndgameLevelModel, &ProcessDyConfig::IsOpenEndgameLevelModel},
        {&CurProcessData::isAddStickModelInL, &ProcessDyConfig::isAddStickModelInL},
        {&CurProcessData::isOpenStickLevelModel, &ProcessDyConfig::isOpenStickLevelModel},
        {&CurProcessData::isOpenLipstickM, &ProcessDyConfig::isOpenLipstickM},
        {&CurProcessData::isOpenShinmingLevel, &ProcessDyConfig::isOpenShinmingLevel},
        {&CurProcessData::isOpenErrorTipShiver, &ProcessDyConfig::isOpenErrorTipShiver},
        {&CurProcessData::isOpenOnlineReward, &ProcessDyConfig::isOpenOnlineReward},
        {&CurProcessData::isOpenPlayerInfo, &ProcessDyConfig::isOpenPlayerInfo},
        {&CurProcessData::isOpenWorldTraActivity, &ProcessDyConfig::isOpenWorldTraActivity},
    };
    for (const auto& [on, column] : switches) now.*on = row.*column == 1;
    now.isOpenArchieve |= ProcessControl::isStickHome;  // that home has a page for them
    now.isOpenThreeRatioCtrl = now.isOpenThreeRatioInMainFun || now.isOpenThreeRatioInSet;
    now.isOpenEndlessModel = row.endlessModelType != 0;
    raceModelNeedFrame = !now.isShowRank;
}

std::string ProcessControl::GetIsOpenOnline(int parameterId, const OnlineValueConfig*& row) const {
    row = ConfigMgr::Instance().dicOnlineValue.Find(parameterId);
    if (!row) return "";
    return IsOpenOnline() == 1 ? row->isOpenOnline01 : IsOpenOnline() == 2 ? row->isOpenOnline02 : "";
}

std::string ProcessControl::exitGameBtnNameInSet() const {
    return GameFramework::LangText(curDyProcessConfig.exitBtnNameKey);
}

namespace {

/// The column with that number, from 1; 0 for another number or a missing row.
template <class Row>
int Cell(const Row* row, int number, std::initializer_list<int Row::*> columns) {
    return row && number >= 1 && number <= static_cast<int>(columns.size()) ? row->*columns.begin()[number - 1] : 0;
}

}  // namespace

int ProcessControl::GetSkinRawIndex(int skinId) const {
    return Cell(ConfigMgr::Instance().dicNewSkin.Find(skinId), SkinRawIndex(),
                {&NewSkinConfig::rawIndex01, &NewSkinConfig::rawIndex02, &NewSkinConfig::rawIndex03});
}
int ProcessControl::GetSkinUnlockParam(int skinId) const {
    return Cell(ConfigMgr::Instance().dicNewSkin.Find(skinId), SkinUnlockParam(),
                {&NewSkinConfig::unlockParam01, &NewSkinConfig::unlockParam02, &NewSkinConfig::unlockParam03});
}
int ProcessControl::GetItemRawIndex(const ItemConfig* row) const {
    return Cell(row, ItemRawIndex(), {&ItemConfig::rawIndex01, &ItemConfig::rawIndex02});
}

}  // namespace DrombPuzzle
