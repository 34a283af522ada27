#pragma once
#include "framework/data/BaseConfig.h"

namespace DrombPuzzle {

/// A variant of the game: which features are on, and which table columns count. A switch is on when it holds 1.
struct ProcessDyConfig : GameFramework::BaseConfig {
    int ProcessID = 0, useLevelConfig = 0, isOpenOnline = 0, isMergetDiffLv = 0, rankSubConfig = 0, isRemoveHomeUI = 0,
        isOpenSelectLv = 0, isOpenWaterMask = 0, isOpenNewYearActivity = 0, isOpenValentineActivity = 0, isShowRank = 0,
        skinUnLockParam = 0, skinRawIndex = 0, ItemRawIndex = 0, isOpenDairlyModel = 0;
    std::vector<int> dairlyLevelConfig;
    int isOpenThreeRatio = 0, isOpenThreeRatioInSet = 0;
    std::string exitBtnNameKey;
    int isNewUseFirstEnter = 0, cupBaseSpRatio = 0, isOpenArchieve = 0, isOpenChampionship = 0, isOpenNewPop = 0,
        isOpenDeadReplay = 0, isOpenSpecialGift = 0, isOpenRestartPop = 0, endlessModelType = 0, isOpenNTreasure = 0,
        isOpenNEveryChall = 0, isOpenOnTimelevel = 0, isOpenTrophyChall = 0, IsOpenTrophyChall_N = 0, isAddBubbyEff = 0,
        isAddRearrItem = 0, IsUseReTap = 0, openQuickPassLv = 0, isOpenDragPush = 0, comEffSetRule = 0,
        IsUseNewWarterWave = 0, IsUseNewResReaIcon = 0, IsOpenSkipLevel = 0, TipItemUsePop = 0,
        IsOpenEndgameLevelModel = 0, isAddStickModelInL = 0, isOpenStickLevelModel = 0, isOpenLipstickM = 0,
        evdayRewardModel = 0, isOpenShinmingLevel = 0, isOpenErrorTipShiver = 0, isOpenOnlineReward = 0,
        iShinmingLevelGap = 0, isOpenPlayerInfo = 0, isOpenWorldTraActivity = 0;
    FIELDS(ProcessID, useLevelConfig, isOpenOnline, isMergetDiffLv, rankSubConfig, isRemoveHomeUI, isOpenSelectLv,
           isOpenWaterMask, isOpenNewYearActivity, isOpenValentineActivity, isShowRank, skinUnLockParam, skinRawIndex,
           ItemRawIndex, isOpenDairlyModel, dairlyLevelConfig, isOpenThreeRatio, isOpenThreeRatioInSet, exitBtnNameKey,
           isNewUseFirstEnter, cupBaseSpRatio, isOpenArchieve, isOpenChampionship, isOpenNewPop, isOpenDeadReplay,
           isOpenSpecialGift, isOpenRestartPop, endlessModelType, isOpenNTreasure, isOpenNEveryChall, isOpenOnTimelevel,
           isOpenTrophyChall, IsOpenTrophyChall_N, isAddBubbyEff, isAddRearrItem, IsUseReTap, openQuickPassLv,
           isOpenDragPush, comEffSetRule, IsUseNewWarterWave, IsUseNewResReaIcon, IsOpenSkipLevel, TipItemUsePop,
           IsOpenEndgameLevelModel, isAddStickModelInL, isOpenStickLevelModel, isOpenLipstickM, evdayRewardModel,
           isOpenShinmingLevel, isOpenErrorTipShiver, isOpenOnlineReward, iShinmingLevelGap, isOpenPlayerInfo,
           isOpenWorldTraActivity)
};

}  // namespace DrombPuzzle
