#pragma once
#include "framework/data/BaseConfig.h"
#include "framework/data/lang/LangModule.h"

namespace Proj_Tavik {

using GameFramework::BaseConfig;
using GameFramework::Lang;

// --- activities and tasks ---
struct VChallengeLevelConfig : BaseConfig {
    int id = 0, loadLevelId = 0;
    Lang titlelang;
    int rewardSkinType = 0, rewardSkinID = 0;
    std::string skinDisplayName, skinDisplayAtlas;
    int step_limit = 0, hard_limit_time = 0;
    FIELDS(id, loadLevelId, titlelang, rewardSkinType, rewardSkinID, skinDisplayName, skinDisplayAtlas, step_limit,
           hard_limit_time)
};
struct BLLActivityConfig : BaseConfig {
    int id = 0;
    Lang activityName;
    std::vector<int> childTask;
    int isActive = 0;
    FIELDS(id, activityName, childTask, isActive)
};
struct BLLTaskConfig : BaseConfig {
    int id = 0;
    std::string className;
    int taskType = 0;
    FIELDS(id, className, taskType)
};
struct ChristmasActConfig : BaseConfig {
    int Lv = 0, ItemNum = 0;
    std::vector<ListArrayInt> basicReward, advancedReward;
    FIELDS(Lv, ItemNum, basicReward, advancedReward)
};
struct RoadTripActConfig : BaseConfig {
    int id = 0, score = 0;
    std::vector<int> Rewards;
    FIELDS(id, score, Rewards)
};
struct GameTaskConfig : BaseConfig {  // its id is a TaskTp
    int id = 0, target = 0, reward = 0;
    std::string icon, name_key;
    FIELDS(id, target, reward, icon, name_key)
};
struct SignInConfig : BaseConfig {
    int id = 0, rewardNum = 0;
    FIELDS(id, rewardNum)
};

// --- rewards ---
struct BoxRewardConfig : BaseConfig {
    int levelID = 0, rewardID = 0;
    FIELDS(levelID, rewardID)
};
struct RewardPoolConfig : BaseConfig {
    int rewardID = 0;
    std::vector<ListArrayInt> FreeRewards, ADRewards, BestReward;
    std::string skinIcon, skinaltas;
    int BestTime = 0;
    FIELDS(rewardID, FreeRewards, ADRewards, BestReward, skinIcon, skinaltas, BestTime)
};
struct LuckyRewardConfig : BaseConfig {
    int ID = 0, RewardID = 0;
    std::vector<int> RewardNum;
    std::string SpriteName, SpriteAltas;
    int Weight = 0;
    FIELDS(ID, RewardID, RewardNum, SpriteName, SpriteAltas, Weight)
};
struct PostCardConfig : BaseConfig {
    int id = 0, type = 0;
    std::string spriteName, cardSpriteName, Atlas;
    int rewardID = 0;
    FIELDS(id, type, spriteName, cardSpriteName, Atlas, rewardID)
};

// --- other players ---
struct AINameConfig : BaseConfig {
    int id = 0;
    std::string en, ja, ko, ru, sp, fr, po, ge, In, It, Ma;
    FIELDS(id, en, ja, ko, ru, sp, fr, po, ge, In, It, Ma)
};
struct CountryConfig : BaseConfig {
    int id = 0, LangKey = 0;
    std::string countryFlagName;
    std::vector<std::string> countryCode;
    int IsAIRandom = 0;  // 1: opponents may come from there
    FIELDS(id, LangKey, countryFlagName, countryCode, IsAIRandom)
};

// --- the city ---
struct AreaConfig : BaseConfig {
    int id = 0;
    std::string name;
    int unlockLevel = 0, adPoss = 0, godViewCameraSize = 0;
    std::vector<int> xzOffect, buildBtnOffect, decorateBtnOffect, goldBgOffect, bubbleOffect, targetPos;
    FIELDS(id, name, unlockLevel, adPoss, godViewCameraSize, xzOffect, buildBtnOffect, decorateBtnOffect, goldBgOffect,
           bubbleOffect, targetPos)
};
/// What can stand on an area of the city: first its building, then what is sold for it once `preDecorateId` is there.
struct DecorateConfig : BaseConfig {
    int id = 0;
    int type = 0;  // its area, whose first row is the building
    std::string name;
    int reporeType_2 = 0, preDecorateId = 0, price = 0;
    int output = 0;  // coins that it adds to each harvest
    int normalWeight = 0, adWeight = 0;
    std::string res, icon;  // templates in Model/Decorate, which say where it stands
    int scale = 0;
    std::vector<int> offect;
    FIELDS(id, type, name, reporeType_2, preDecorateId, price, output, normalWeight, adWeight, res, icon, scale, offect)
};
struct PatrolConfig : BaseConfig {
    int id = 0, type = 0, Area = 0, characterType = 0;
    std::string res;
    int patrolId = 0, moveSpeed = 0;
    double awaitTime = 0, turnSpeed = 0;
    std::vector<std::string> elements;
    double range = 0;
    FIELDS(id, type, Area, characterType, res, patrolId, moveSpeed, awaitTime, turnSpeed, elements, range)
};
struct GuideConfig : BaseConfig {
    int id = 0, openArgs1 = 0, guideList = 0, isFocus = 0, eGuideType = 0, openType = 0;
    std::string openArgs2;
    std::vector<int> dialogPos;
    std::string dialogContent;
    std::vector<int> fingerPos;
    int overType = 0;
    std::string overArgs1;
    std::vector<int> arrowId;
    FIELDS(id, openArgs1, guideList, isFocus, eGuideType, openType, openArgs2, dialogPos, dialogContent, fingerPos,
           overType, overArgs1, arrowId)
};

// --- numbers and switches ---
struct ConstantConfig : BaseConfig {
    int id = 0, value = 0;
    FIELDS(id, value)
    enum Id : int {
        GoldOfAVideo = 1,
        TaskWait1 = 2,
        TaskWait2 = 3,
        TaskWait3 = 4,
        EnergySeconds = 5,
        DriveSpeed = 6,
        SwipeThreshold = 8,
        TurningSpeed = 9
    };
};
struct LargeNumConfig : BaseConfig {
    int mag = 0;
    std::string magName;
    FIELDS(mag, magName)
};
struct ProcesChannelConfig : BaseConfig {  // which process a test group gets
    int ChannelID = 0, noAB = 0, channelA = 0, channelB = 0, channelC = 0, channelD = 0;
    FIELDS(ChannelID, noAB, channelA, channelB, channelC, channelD)
};
struct ProcessConfig : BaseConfig {
    int ProcessID = 0, isRoundCorner = 0;
    FIELDS(ProcessID, isRoundCorner)
};
struct PubActivitySettingConfig : BaseConfig {
    std::string dailyTaskResetDate;
    FIELDS(dailyTaskResetDate)
};

// Tables that come with the others and that nobody asks.
#define TAVIK_UNREAD_TABLE(Name, Key) \
    struct Name : BaseConfig {        \
        Key id{};                     \
        FIELDS(id)                    \
    };
TAVIK_UNREAD_TABLE(BossChallengeLevelConfig, int)
TAVIK_UNREAD_TABLE(DayTaskConfig, int)
TAVIK_UNREAD_TABLE(ProductItemConfig, int)
TAVIK_UNREAD_TABLE(UIMonitorConfigConfig, int)
TAVIK_UNREAD_TABLE(AudioConfig, int)
TAVIK_UNREAD_TABLE(EffectConfig, int)
TAVIK_UNREAD_TABLE(MLanguageImageConfig, std::string)
#undef TAVIK_UNREAD_TABLE

}  // namespace Proj_Tavik
