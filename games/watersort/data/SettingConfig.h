#pragma once
#include "framework/data/BaseConfig.h"

namespace DrombPuzzle {

/// The game's tuning: unlock levels, prices, times and rewards. One record. Times are milliseconds, ratios percent,
/// unless the reader says otherwise.
struct SettingConfig : GameFramework::BaseConfig {
    int TopShowLevelNum = 0;
    std::vector<int> OpTipShowLvRange;
    int tipStepWaitFram = 0, initCoinNum = 0;
    std::vector<int> ratioAnimV_f;
    int skinUIAddCoinNumByAD = 0, skinUIVideoBtnCD = 0, SavePortUnlockLevel = 0, savePortFillV = 0, AddSavePortByAD = 0,
        SavePortShakeCD = 0, reliveStepCoinNum = 0, reliveAddStep = 0, reliveAddTime = 0;
    std::vector<int> cupInsideAlphs;
    int taskSkinUnlockCoin = 0, oncePassFlagShow = 0, replayAddPropCoinPrice = 0, skipLvShowCon = 0, showComPro = 0,
        mainFunTimeTip01 = 0, mainFunTimeTip02 = 0, refreshRankGap = 0, unlockHeadCoin = 0, unlockHeadFrameCoin = 0,
        playerNameRandNum = 0, playerChangeNameCoin = 0, aiUpNum = 0, aiDownNum = 0, worldActivityUnlockLv = 0,
        showDiamondGap = 0, getDiamondCoin = 0, getCoinDiamondNum = 0;
    std::vector<std::string> getVideoDiamondNum;
    int onlineRewardUnlockLv = 0;
    std::vector<int> onlineRewardTL;
    std::vector<std::string> onlineRewards;
    int tapGuideAnimDataID = 0, cirStartLevel = 0, ThreeRatioUnlockLevel = 0, ThreeRatioTime = 0,
        threeRatioAnimDataID = 0, QuickPassUnlockLevel = 0, QuickPassAddRatio = 0, quickGuideLvNum = 0,
        quickPassAnimDataID = 0, comEffPreViAnimDataID = 0, archieveUnlockLv = 0, skinUnlockLv = 0, rankUnlockLv = 0,
        shinmingShowS = 0;
    std::vector<int> shnimingShowL;
    int shnimingShowN = 0, shnimingEff_Time = 0, shnimingEff_Tiling01 = 0, shnimingEff_Step01 = 0,
        shnimingEff_Tiling02 = 0, shnimingEff_Step02 = 0, autoGetSec = 0;
    std::vector<int> evDayRewardIDs, NevDayRewardIDs;
    int wheelShowT = 0, wheelFreeCount = 0, wheelVideoCount = 0;
    std::vector<int> wheelRewardNum;
    std::vector<std::string> wheelAddSpeValue;
    int wheelTempSped = 0, wheelTempSpedT = 0, GiftStartLevel = 0, GiftPerLevel = 0;
    std::vector<int> giftRewardIDs;
    int BoxStartLevel = 0, BoxStartToKey = 0, FailNextBox = 0, CompleteNextBox = 0, BoxKeyTime = 0;
    std::vector<int> treasureRewardIDs;
    int NTreasureUnlockLv = 0, NTreasureShowCon = 0;
    std::vector<int> NTreasureRewardIDs;
    std::vector<ListArrayInt> treasureRewardRam;
    std::vector<int> treasureRewardKey;
    int treasureInitT = 0;
    std::vector<int> treasureLimiT;
    int treasureSucSubT = 0, treasureFailAddT = 0, CompeteStart = 0, CompeteCount = 0, NextCompete = 0;
    std::vector<int> raceReward, PlayerRaceProSp;
    int ChampionshipStart = 0, ChampionshipTcd = 0, ChampionshipLcd = 0, ChampionshipShowT = 0;
    std::vector<int> ChampionshipReward, ChampionshipAI_T, ChampionshipAI_TV, ChampionshipAI_P, ChampionshipAI_PV;
    int DailyLevelUnlockLv = 0, DailyLevelNum = 0, DailyLevelFirstReTime = 0, DailyLevelReTime = 0,
        DailyLevelTimeCount = 0;
    std::vector<int> DailyLevelMaskLvIndex;
    int TrophyLevelUnlockLv = 0;
    std::vector<int> TrophySpeLvTypeRank, TrophySpeLvTime, TrophyChalMinTime;
    int OnlineLevelUnlockLv = 0;
    std::vector<int> NewYearNoticeShowT, NewYearStartT, NewYearEndT, NewYearSkinRewards, NewYearlLevelIndexs,
        NewYearLoadRewards;
    int ValentineShowLevel = 0;
    std::vector<int> ValentineNoticeShowT, ValentineStartT, ValentineEndT, ValentineSkinRewards, ValentineLevelIndexs,
        ValentineLoadRewards;
    int endlessLevelShowCon = 0, endlessInitLevelCupN = 0, endlessInitLevelWaterN = 0, endlessStartDoubR = 0,
        endlessDoubR = 0, endlessDoubLim = 0, endlessStartMaskR = 0, endlessMaskR = 0, endlessStartFifR = 0,
        endlessFifR = 0, showEndTipT = 0, endlessLevelCoinP = 0, endlessLevelCoinRatio = 0, endlessEndCoinP = 0,
        endlessEndCoinRatio = 0, endlessLevelT = 0, endLessLevelShowT = 0, endLevelShowCon = 0;
    std::vector<std::string> endLevelTLevelRule;
    int restartInitTimes = 0, endlessLevelLimTCoinP = 0, endlessLevelLimTCoinRatio = 0, evChallUnlockLv = 0,
        maskLvShowGap = 0, uniqueLevelD = 0;
    std::vector<std::string> evChalllevelDiffRule;
    std::vector<int> evChallStage;
    std::vector<std::string> evChallRewards_First, evChallRewards_After;
    int stickLevelUnlockLv = 0, stickCirStartLv = 0, afterHideStickTip = 0, ballGapRatio = 0, BallDownSpParam = 0,
        BallupSpParam = 0, BallMoveSpParam = 0, BallUpH = 0, topDis_MainfunUI = 0, StickDownGap = 0;
    std::vector<ListArrayInt> curCupOffsetSp;
    int tipAnimT = 0, tipAnimHideDelay = 0, lipstickLevelUnlockLv = 0, lipstickLevelStartCom = 0,
        lipstickLevelShowR = 0, lipstickLevelShowD = 0, lipstickLevelNum = 0, lipstickLevelCoinR = 0,
        lipsticklevelComCoin = 0, lipstickNormalBtnS = 0, lipModelBtnDelyT = 0, lipstickFlyAnimT = 0,
        lipstickBoxFlyAnimT = 0, endgameUnlockLv = 0, showRestartTipT = 0, EvaluateShowLevel = 0, InsertAdShowLevel = 0,
        BannerShowLevel = 0, insertRewardCoin = 0, endlessInsertCoin = 0, CoinItem = 0, RemoveAD = 0, Diamond = 0;
    std::string RaceLvActivityName, TresureActivityName, NewYearActivityName, ValentineActivityName, ArchiActivityName,
        ChampionshipName, SpecialGiftName, DeadReplayName, TimeLimitedActivityName, GiftLevelName, DailyLevelModelName,
        EvChallLevelModelName, OnlineTimeModelName, TrophyChallModelName, EndgameModelName, StickLevelModelName,
        LipstickLevelModelName, BarbecuePuzzleLevelModelName;
    int CupWaterUpT = 0, CupDownMoveT = 0, GSRatioAnimT = 0, FlagShowScaleUT = 0, FlagShowSV = 0, FlagShowScaleDT = 0,
        FlagMoveT = 0, EvCardChangeUp = 0, EvCardChangeDown = 0;
    std::vector<int> AIRandomNums;
    int AIRandomSP = 0, keyShakeAngleR = 0, keyShakeT = 0, keyShakeVibrato = 0, KeyFlyT = 0, HomeMenu_KeyFlyT = 0,
        GiftScaleAniT = 0, SigCardScaleT = 0, SigCardMoveT = 0, waitAutoNext = 0, taskBannerDownT = 0,
        taskBannerAutoHidT = 0, sliderMoveDisRatio = 0, inertiaSliderSensitivity = 0, scrollSlideInMoveP = 0;
    std::vector<int> cupUpRatio;
    int addSpeedRatio = 0, perFlowWaterT = 0, cubeRotInitAngle = 0, cupMoveToCupT = 0, cupResetPosT = 0, cupUpT = 0,
        cupDownT = 0, vibrativeType = 0, vibrativeT = 0, SpecialGiftStartLevel = 0, SpecialGiftIntervalLevel = 0,
        SpecialGiftReplayTime = 0, SpecialGiftLimitTime = 0, SpecialGiftIntervalTime = 0;
    std::string H5GameGuidance, EnterH5GameByGuide, EnterH5Game;
    FIELDS(TopShowLevelNum, OpTipShowLvRange, tipStepWaitFram, initCoinNum, ratioAnimV_f, skinUIAddCoinNumByAD,
           skinUIVideoBtnCD, SavePortUnlockLevel, savePortFillV, AddSavePortByAD, SavePortShakeCD, reliveStepCoinNum,
           reliveAddStep, reliveAddTime, cupInsideAlphs, taskSkinUnlockCoin, oncePassFlagShow, replayAddPropCoinPrice,
           skipLvShowCon, showComPro, mainFunTimeTip01, mainFunTimeTip02, refreshRankGap, unlockHeadCoin,
           unlockHeadFrameCoin, playerNameRandNum, playerChangeNameCoin, aiUpNum, aiDownNum, worldActivityUnlockLv,
           showDiamondGap, getDiamondCoin, getCoinDiamondNum, getVideoDiamondNum, onlineRewardUnlockLv, onlineRewardTL,
           onlineRewards, tapGuideAnimDataID, cirStartLevel, ThreeRatioUnlockLevel, ThreeRatioTime,
           threeRatioAnimDataID, QuickPassUnlockLevel, QuickPassAddRatio, quickGuideLvNum, quickPassAnimDataID,
           comEffPreViAnimDataID, archieveUnlockLv, skinUnlockLv, rankUnlockLv, shinmingShowS, shnimingShowL,
           shnimingShowN, shnimingEff_Time, shnimingEff_Tiling01, shnimingEff_Step01, shnimingEff_Tiling02,
           shnimingEff_Step02, autoGetSec, evDayRewardIDs, NevDayRewardIDs, wheelShowT, wheelFreeCount, wheelVideoCount,
           wheelRewardNum, wheelAddSpeValue, wheelTempSped, wheelTempSpedT, GiftStartLevel, GiftPerLevel, giftRewardIDs,
           BoxStartLevel, BoxStartToKey, FailNextBox, CompleteNextBox, BoxKeyTime, treasureRewardIDs, NTreasureUnlockLv,
           NTreasureShowCon, NTreasureRewardIDs, treasureRewardRam, treasureRewardKey, treasureInitT, treasureLimiT,
           treasureSucSubT, treasureFailAddT, CompeteStart, CompeteCount, NextCompete, raceReward, PlayerRaceProSp,
           ChampionshipStart, ChampionshipTcd, ChampionshipLcd, ChampionshipShowT, ChampionshipReward, ChampionshipAI_T,
           ChampionshipAI_TV, ChampionshipAI_P, ChampionshipAI_PV, DailyLevelUnlockLv, DailyLevelNum,
           DailyLevelFirstReTime, DailyLevelReTime, DailyLevelTimeCount, DailyLevelMaskLvIndex, TrophyLevelUnlockLv,
           TrophySpeLvTypeRank, TrophySpeLvTime, TrophyChalMinTime, OnlineLevelUnlockLv, NewYearNoticeShowT,
           NewYearStartT, NewYearEndT, NewYearSkinRewards, NewYearlLevelIndexs, NewYearLoadRewards, ValentineShowLevel,
           ValentineNoticeShowT, ValentineStartT, ValentineEndT, ValentineSkinRewards, ValentineLevelIndexs,
           ValentineLoadRewards, endlessLevelShowCon, endlessInitLevelCupN, endlessInitLevelWaterN, endlessStartDoubR,
           endlessDoubR, endlessDoubLim, endlessStartMaskR, endlessMaskR, endlessStartFifR, endlessFifR, showEndTipT,
           endlessLevelCoinP, endlessLevelCoinRatio, endlessEndCoinP, endlessEndCoinRatio, endlessLevelT,
           endLessLevelShowT, endLevelShowCon, endLevelTLevelRule, restartInitTimes, endlessLevelLimTCoinP,
           endlessLevelLimTCoinRatio, evChallUnlockLv, maskLvShowGap, uniqueLevelD, evChalllevelDiffRule, evChallStage,
           evChallRewards_First, evChallRewards_After, stickLevelUnlockLv, stickCirStartLv, afterHideStickTip,
           ballGapRatio, BallDownSpParam, BallupSpParam, BallMoveSpParam, BallUpH, topDis_MainfunUI, StickDownGap,
           curCupOffsetSp, tipAnimT, tipAnimHideDelay, lipstickLevelUnlockLv, lipstickLevelStartCom, lipstickLevelShowR,
           lipstickLevelShowD, lipstickLevelNum, lipstickLevelCoinR, lipsticklevelComCoin, lipstickNormalBtnS,
           lipModelBtnDelyT, lipstickFlyAnimT, lipstickBoxFlyAnimT, endgameUnlockLv, showRestartTipT, EvaluateShowLevel,
           InsertAdShowLevel, BannerShowLevel, insertRewardCoin, endlessInsertCoin, CoinItem, RemoveAD, Diamond,
           RaceLvActivityName, TresureActivityName, NewYearActivityName, ValentineActivityName, ArchiActivityName,
           ChampionshipName, SpecialGiftName, DeadReplayName, TimeLimitedActivityName, GiftLevelName,
           DailyLevelModelName, EvChallLevelModelName, OnlineTimeModelName, TrophyChallModelName, EndgameModelName,
           StickLevelModelName, LipstickLevelModelName, BarbecuePuzzleLevelModelName, CupWaterUpT, CupDownMoveT,
           GSRatioAnimT, FlagShowScaleUT, FlagShowSV, FlagShowScaleDT, FlagMoveT, EvCardChangeUp, EvCardChangeDown,
           AIRandomNums, AIRandomSP, keyShakeAngleR, keyShakeT, keyShakeVibrato, KeyFlyT, HomeMenu_KeyFlyT,
           GiftScaleAniT, SigCardScaleT, SigCardMoveT, waitAutoNext, taskBannerDownT, taskBannerAutoHidT,
           sliderMoveDisRatio, inertiaSliderSensitivity, scrollSlideInMoveP, cupUpRatio, addSpeedRatio, perFlowWaterT,
           cubeRotInitAngle, cupMoveToCupT, cupResetPosT, cupUpT, cupDownT, vibrativeType, vibrativeT,
           SpecialGiftStartLevel, SpecialGiftIntervalLevel, SpecialGiftReplayTime, SpecialGiftLimitTime,
           SpecialGiftIntervalTime, H5GameGuidance, EnterH5GameByGuide, EnterH5Game)
};

}  // namespace DrombPuzzle
