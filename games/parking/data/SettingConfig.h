#pragma once
#include "framework/data/BaseConfig.h"

namespace Proj_Tavik {

/// The one row of numbers that tune the game. "Level" is the normal level from which something is there.
struct SettingConfig : GameFramework::BaseConfig {
    int EvaluateLevel = 0, InterstLevel = 0, BannerLevel = 0, SignLevel = 0;
    int productTime = 60, decorateWindowRefreshTime = 0;
    double TipUIAnimaInTime = 0.3, TipUIAnimaStayTime = 1.5;
    int BuffProductZ = 0, GainVideoClickMax = 0, GainVideoClickCD = 0, GainAdditionBuffKeepTime = 0, BuffProductX = 0,
        BuffCDZ = 0, CoolingVideoClickMax = 0, CoolingVideoClickCD = 0, CoolingReduceBuffKeepTime = 0, BuffCDX = 0,
        GoldAddVideoClickMax = 0, GoldAddVideoClickCD = 0, GoldAddBuffKeepTime = 0, GoldAddX = 0, GoldAddY = 0,
        modelCameraSizeRate = 0, CurrentOutPutSpeed = 0, GuideContextInterval = 0, BuffEffectCD = 0;
    int weskelUnlockLevelCon = 9999;  // the city
    std::vector<ListArrayInt> ChristmasItemNum;
    int tryOut_giveUpTimes = 0, tryOut_passLevelNum = 20, tryOut_totalTimes = 3;
    std::vector<ListArrayInt> valuntineLoginRewardNum;
    std::vector<int> raceLevelRandom, AIRaceSpeed, raceReward;
    int rankUnlockLevelCon = 9999;
    std::vector<ListArrayInt> dailyRandomRange;
    std::vector<int> challengeRandomRange;
    int RankRefreshTime = 0;
    std::vector<int> DailyRandomNum, challengeRandomNum, GoldMultiply;
    int UnlockTravel = 9999, daiilylivenessValue = 0, weeklylivenessValue = 0, LuckyDrawShow = 9999;
    int UnLockChallengeGuide = 9999, UnlockCollisionLimitLevel = 9999;
    int CollisionIntervalLevel = 3;  // of so many levels and one, all but the last have cars with few hits left
    int UpDownInterval = 3;          // seconds between two moves of the barriers
    int AddEasyHardStep = 5, AddEasyHardTime = 30, AddChallengeLevelStep = 5, AddChallengeLevelTime = 30,
        AddNormalLevelStep = 5, AddNormalLevelTime = 30;
    int UnLockTaskGuide = 9999, RoadCollectActScore = 0;
    FIELDS(EvaluateLevel, InterstLevel, BannerLevel, SignLevel, productTime, decorateWindowRefreshTime,
           TipUIAnimaInTime, TipUIAnimaStayTime, BuffProductZ, GainVideoClickMax, GainVideoClickCD,
           GainAdditionBuffKeepTime, BuffProductX, BuffCDZ, CoolingVideoClickMax, CoolingVideoClickCD,
           CoolingReduceBuffKeepTime, BuffCDX, GoldAddVideoClickMax, GoldAddVideoClickCD, GoldAddBuffKeepTime, GoldAddX,
           GoldAddY, modelCameraSizeRate, CurrentOutPutSpeed, GuideContextInterval, BuffEffectCD, weskelUnlockLevelCon,
           ChristmasItemNum, tryOut_giveUpTimes, tryOut_passLevelNum, tryOut_totalTimes, valuntineLoginRewardNum,
           raceLevelRandom, AIRaceSpeed, raceReward, rankUnlockLevelCon, dailyRandomRange, challengeRandomRange,
           RankRefreshTime, DailyRandomNum, challengeRandomNum, GoldMultiply, UnlockTravel, daiilylivenessValue,
           weeklylivenessValue, LuckyDrawShow, UnLockChallengeGuide, UnlockCollisionLimitLevel, CollisionIntervalLevel,
           UpDownInterval, AddEasyHardStep, AddEasyHardTime, AddChallengeLevelStep, AddChallengeLevelTime,
           AddNormalLevelStep, AddNormalLevelTime, UnLockTaskGuide, RoadCollectActScore)
};

}  // namespace Proj_Tavik
