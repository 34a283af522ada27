#pragma once
#include "framework/data/BaseConfig.h"

// The rows of the game's tables. Each table is named like its row.

namespace DrombPuzzle {

using GameFramework::BaseConfig;

// --- colours, tubes, props ---

/// A liquid colour. Texts are "#RRGGBB" in upper case, each `colorName` once.
struct WaterColorConfig : BaseConfig {
    int id = 0;
    std::string colorName, bubbleParCol, shimingParCol;
    FIELDS(id, colorName, bubbleParCol, shimingParCol)
};

/// Proportions of a tube skin, as lengths on a tube of 168 x 640.
struct CupSizeVConfig : BaseConfig {
    int id = 0, topGap = 0, bottomGap = 0, horMinGap = 0, tapBotomGap = 0, leftTopGap = 0, rightTopGap = 0,
        capTopDisGap = 0, capTopEmpGap = 0, capW = 0, capH = 0, capLayoutLevel = 0, pushLineW = 0, capInitPos = 0;
    std::vector<ListArrayInt> cupOffsetSp;
    std::vector<int> fourWaterAngle, fifWaterAngle;
    int sideSpace = 0, isHaveSoftCap = 0;
    std::string waveEffABPath;
    int comEffID = 0;
    FIELDS(id, topGap, bottomGap, horMinGap, tapBotomGap, leftTopGap, rightTopGap, capTopDisGap, capTopEmpGap, capW,
           capH, capLayoutLevel, pushLineW, capInitPos, cupOffsetSp, fourWaterAngle, fifWaterAngle, sideSpace,
           isHaveSoftCap, waveEffABPath, comEffID)
};

/// What a player can have.
enum class ItemType : int { Coin, Revoca, AddTap, TipItem, AddCup, RearrItem, RemoveAD, Skin, Diamond = 1000 };

/// A prop of the in-level screen.
struct ItemConfig : BaseConfig {
    int ItemID = 0, ItemType = 0, rawIndex01 = 0, rawIndex02 = 0;
    std::string IconImgName;
    int InitItemNum = 0, AddNumByAD = 0, VideoID = 0, UnlockLv = 0;
    FIELDS(ItemID, ItemType, rawIndex01, rawIndex02, IconImgName, InitItemNum, AddNumByAD, VideoID, UnlockLv)
};

/// A skin. The process says which of the numbered columns counts.
struct NewSkinConfig : BaseConfig {
    int id = 0, skinType = 0, rawIndex01 = 0, rawIndex02 = 0, rawIndex03 = 0, unlockType = 0, unlockParam01 = 0,
        unlockParam02 = 0, unlockParam03 = 0, resIndex = 0, typeParam = 0;
    FIELDS(id, skinType, rawIndex01, rawIndex02, rawIndex03, unlockType, unlockParam01, unlockParam02, unlockParam03,
           resIndex, typeParam)
};

/// A colour of the stick mode.
struct StickResConfig : BaseConfig {
    int id = 0;
    std::vector<int> isLiveChangeCom, rAngleRange, rSizeRange, rStickInsertRange, rStickInsertValue,
        rStickInsertRange_com, rStickInsertValue_com;
    FIELDS(id, isLiveChangeCom, rAngleRange, rSizeRange, rStickInsertRange, rStickInsertValue, rStickInsertRange_com,
           rStickInsertValue_com)
};

// --- guides ---

/// A small level that plays itself. Its steps are four numbers joined by "_".
struct AnimaGuideConfig : BaseConfig {
    int GuideID = 0;
    std::vector<std::string> cupDatas;
    int waterNum = 0;
    std::vector<int> cupLines;
    std::vector<std::string> stepDatas;
    int animGapT = 0;
    FIELDS(GuideID, cupDatas, waterNum, cupLines, stepDatas, animGapT)
};

struct GuideConfig : BaseConfig {
    int GuideID = 0, GuideStep = 0, GuideStartType = 0, GuideStartParam = 0, GuideTargetType = 0, GuideTargetParam = 0,
        IsForceGuide = 0;
    FIELDS(GuideID, GuideStep, GuideStartType, GuideStartParam, GuideTargetType, GuideTargetParam, IsForceGuide)
};

// --- rewards and tasks ---

/// A set to draw rewards from. An entry is {item type, least, most, weight}.
struct NormalAwardConfig : BaseConfig {
    int AwardID = 0;
    std::vector<ListArrayInt> FreeAwards, ADAwards;
    std::vector<int> BestAward;
    int BestTime = 0;
    FIELDS(AwardID, FreeAwards, ADAwards, BestAward, BestTime)
};

struct WheelEvAwardConfig : BaseConfig {
    int AwardID = 0, itemType = 0, num = 0, level = 0, weight = 0;
    FIELDS(AwardID, itemType, num, level, weight)
};

/// `GiftType`: 1 for coins, 2 for a video.
struct SpecialGiftConfig : BaseConfig {
    int id = 0;
    std::vector<int> gift1, gift2, gift3;
    int giftNum = 0, GiftType = 0, GiftPrice = 0;
    FIELDS(id, gift1, gift2, gift3, giftNum, GiftType, GiftPrice)
};

struct TaskTypeConfig : BaseConfig {
    int TaskTypeId = 0, TaskRankIndex = 0;
    std::string TaskTypeName, TaskDescri, TaskIconName, TaskIconAtlasName;
    FIELDS(TaskTypeId, TaskRankIndex, TaskTypeName, TaskDescri, TaskIconName, TaskIconAtlasName)
};

/// Its type is `TaskID` / 1000.
struct TaskConfig : BaseConfig {
    int TaskID = 0, TaskTarget = 0, TaskPointV = 0;
    std::vector<int> taskRewardTypes, taskRewadNums;
    std::string rewardIconName, rewardIconAtlaName;
    FIELDS(TaskID, TaskTarget, TaskPointV, taskRewardTypes, taskRewadNums, rewardIconName, rewardIconAtlaName)
};
struct TaskStickConfig : TaskConfig {};

/// Its kind is `titleID` / 1000.
struct PlayerTitleConfig : BaseConfig {
    int titleID = 0;
    std::string titleNameLangeKey, titleDescLangKey;
    int titleTarget = 0, colorID = 0;
    FIELDS(titleID, titleNameLangeKey, titleDescLangKey, titleTarget, colorID)
};

struct TitleStyleConfig : BaseConfig {
    int titleID = 0;
    std::string texColorValue, imgIconName, imgBgName, imgAtlasName;
    FIELDS(titleID, texColorValue, imgIconName, imgBgName, imgAtlasName)
};

// --- players of the ranking ---

/// A name in each language.
struct AINameConfig : BaseConfig {
    int id = 0;
    std::string zh_ch, zh_tw, en, ja, ko, ru, sp, fr, po, ge, In, It, Ma;
    FIELDS(id, zh_ch, zh_tw, en, ja, ko, ru, sp, fr, po, ge, In, It, Ma)
};
struct AINameNewConfig : AINameConfig {};

struct CountryConfigConfig : BaseConfig {
    int id = 0, LangKey = 0;
    std::string countryFlagName;
    std::vector<std::string> countryCode;
    int randomWeight = 0;
    FIELDS(id, LangKey, countryFlagName, countryCode, randomWeight)
};

/// How often a name language is drawn; `id` is an AINameLangeType.
struct HeadAINameConfigConfig : BaseConfig {
    int id = 0, randomWeigInA = 0, randomWeigInG = 0, randomWeigInA_N = 0, randomWeigInG_N = 0;
    FIELDS(id, randomWeigInA, randomWeigInG, randomWeigInA_N, randomWeigInG_N)
};

/// A band of scores, and by how many places one falls or climbs in it.
struct RankSubConfig : BaseConfig {
    int id = 0, areaValue = 0;
    std::vector<int> randValue;
    FIELDS(id, areaValue, randValue)
};
struct RankSubAConfig : RankSubConfig {};
struct RankSubBConfig : RankSubConfig {};

/// The rank screen; one record.
struct NewRankSettingConfig : BaseConfig {
    int intPlayerRank = 0, HM_UpPlayerNum = 0, HM_LowPlayerNum = 0;
    std::vector<int> HM_RankGapRag, GM_RankGapRe;
    int moveDownOneT = 0, playerItemScaleT = 0, playerItemscaleV = 0, upInfoHidT = 0, rankSliderT = 0,
        rankAnimUpMaxNum = 0, perItemSliderT = 0, rankDownLimit = 0;
    FIELDS(intPlayerRank, HM_UpPlayerNum, HM_LowPlayerNum, HM_RankGapRag, GM_RankGapRe, moveDownOneT, playerItemScaleT,
           playerItemscaleV, upInfoHidT, rankSliderT, rankAnimUpMaxNum, perItemSliderT, rankDownLimit)
};

/// The unit of numbers with that many digits.
struct LargeNumConfig : BaseConfig {
    int mag = 0;
    std::string magName;
    FIELDS(mag, magName)
};

// --- chapters and other modes ---

struct TrophyLevelDiffConfig : BaseConfig {
    int ID = 0, levelIndex = 0, nomalDiffIndex = 0, maskDiffIndex = 0, mulDiffIndex = 0, fifDiffIndex = 0;
    FIELDS(ID, levelIndex, nomalDiffIndex, maskDiffIndex, mulDiffIndex, fifDiffIndex)
};

/// A picture puzzle.
struct DrombPuzzleChapterConfig : BaseConfig {
    int ID = 0;
    std::string nameLangKey;
    int levelNum = 0;
    std::string levelWeight, imgName;
    int showTexNameIndex = 0;
    FIELDS(ID, nameLangKey, levelNum, levelWeight, imgName, showTexNameIndex)
};

struct PlaxpuzzleLvActivityConfig : BaseConfig {
    int id = 0;
    std::string nameLangKey;
    int unlockConLv = 0;
    std::string iconImgName;
    std::vector<int> chapterIDs;
    FIELDS(id, nameLangKey, unlockConLv, iconImgName, chapterIDs)
};

/// A picture puzzle that diamonds open.
struct WorldPlaxpuzzleAConfig : BaseConfig {
    int id = 0;
    std::string nameLangKey01, nameLangKey02;
    int unlockConLv = 0;
    std::string iconImgName, drombpuzzleImgName;
    int plaxpuzzleNum = 0, unlockDiamond = 0, showTexNameIndex = 0;
    FIELDS(id, nameLangKey01, nameLangKey02, unlockConLv, iconImgName, drombpuzzleImgName, plaxpuzzleNum, unlockDiamond,
           showTexNameIndex)
};

struct OnlineLvChapterConfig : BaseConfig {
    int ID = 0;
    std::string nameLangKey;
    int levelNum = 0, DiffType = 0;
    std::string levelWeight;
    int showTexNameIndex = 0;
    FIELDS(ID, nameLangKey, levelNum, DiffType, levelWeight, showTexNameIndex)
};

struct OnlineLvActivityConfig : BaseConfig {
    int id = 0;
    std::string nameLangKey;
    int iconIndex = 0;
    std::vector<int> chapterIDs;
    std::string ActivityPreData, ActivityStartData, ActivityEndData;
    FIELDS(id, nameLangKey, iconIndex, chapterIDs, ActivityPreData, ActivityStartData, ActivityEndData)
};

// --- settings from outside ---

/// An online parameter: its key, what holds without an answer, and what two kinds of process fix.
struct OnlineValueConfig : BaseConfig {
    int ID = 0;
    std::string OnlineKey, defaultValue, isOpenOnline01, isOpenOnline02;
    FIELDS(ID, OnlineKey, defaultValue, isOpenOnline01, isOpenOnline02)
};

// --- kept, but read by nobody yet ---

struct MLanguageImageConfig : BaseConfig {
    std::string id;
    FIELDS(id)
};

struct ProcesChannelConfig : BaseConfig {
    int ChannelID = 0;
    FIELDS(ChannelID)
};

struct UIMonitorConfigConfig : BaseConfig {
    int id = 0;
    FIELDS(id)
};

}  // namespace DrombPuzzle
