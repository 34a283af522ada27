#pragma once
#include "framework/data/BaseConfig.h"
#include "framework/tools/RandomHelper.h"

// The rows of the tables in "data/config", each named like its table. What holds several numbers is a text of numbers
// with commas between them; who uses an entry reads it, and leaves out one that isn't sound.
namespace Proj_Sarn {

using GameFramework::BaseConfig;

/// A level's number and what it plays.
struct LevelConfig : BaseConfig {
    int id = 0;
    int FridgeID = 0;
    FIELDS(id, FridgeID)
};

/// The layout of one fridge or cabinet.
struct FridgeConfig : BaseConfig {
    int id = 0;
    float OneStarProgress = 0, TwoStarProgress = 0;  // things packed for the first and the second star
    int RewardGold = 0;                              // for all of them
    std::string Fridge;                              // template: "1000"
    std::vector<std::string> Grids;                  // drawers: type, x, y, whether chained
    std::string BoardId;                             // template; "1000" marks a fridge, any other a cabinet
    std::vector<std::string> Board;                  // shelves: x, y, scale in x, y and z
    std::vector<std::string> Chain;                  // template, x, y
    std::vector<std::string> ItemGroups;             // group, shop item, count
    std::vector<std::string> LimitChallenges;        // kind (0 drawer, 1 group), which one from 0, seconds, coins
    std::vector<std::string> LimitChain;             // like `Chain`, for a drawer whose challenge was given up
    bool InCabinet() const { return BoardId != "1000"; }
    /// Added to the number of a fridge's layout: the same one with a cabinet. The first levels have it, as they teach.
    static constexpr int CabinetTwin = 1000;
    FIELDS(id, OneStarProgress, TwoStarProgress, RewardGold, Fridge, Grids, BoardId, Board, Chain, ItemGroups,
           LimitChallenges, LimitChain)
};

/// A type of drawer.
struct FridgeGridConfig : BaseConfig {
    float id = 0;
    int GridSizeX = 0, GridSizeY = 0, GridSizeZ = 0;  // cells across, upward, into the depth
    std::string CenterPos, CenterRot;                 // where and how it is held out when open
    FIELDS(id, GridSizeX, GridSizeY, GridSizeZ, CenterPos, CenterRot)
};

/// What the shop offers for a group.
struct ShopConfig : BaseConfig {
    int id = 0;
    std::vector<int> ItemNumber;  // of `ShopItemConfig`
    FIELDS(id, ItemNumber)
};
struct ShopItemConfig : BaseConfig {
    int id = 0;
    std::string ItemName;  // the text "SARN_ShopUI_" + this
    std::string ImgPath, ResPath;
    FIELDS(id, ItemName, ImgPath, ResPath)
};

struct SettingConfig : BaseConfig {
    int InsertCD = 0;  // seconds of play between two interstitials; below 0 there are none
    float TimeChallengeUIShowTime = 0, ReviveTime = 0, ReviveMinTime = 0;
    int RewardCoin = 0, RewardCoinRate = 0, RewardCoinByAD = 0;
    FIELDS(InsertCD, TimeChallengeUIShowTime, ReviveTime, ReviveMinTime, RewardCoin, RewardCoinRate, RewardCoinByAD)
};

// --- variants of the game ---

/// Which row of `ChannelProcedureConfig` each channel of a release platform plays.
struct ChannelConfig : BaseConfig {
    int id = 0;
    int noAB = 0, channelA = 0, channelB = 0, channelC = 0, channelD = 0;
    FIELDS(id, noAB, channelA, channelB, channelC, channelD)
};
/// 1 is on. See the questions of `ProcessControl`.
struct ChannelProcedureConfig : BaseConfig {
    int id = 0;
    int IsFridge = 0, InsertRule = 0, IsAddHZP = 0, IsNewMoveRule = 0, IsNewEntityPos = 0;
    int IsNewUI = 0, IsUseRank = 0, IsAddAds = 0, IsAddLimitChallenge = 0, IsRestartUI = 0;
    FIELDS(id, IsFridge, InsertRule, IsAddHZP, IsNewMoveRule, IsNewEntityPos, IsNewUI, IsUseRank, IsAddAds,
           IsAddLimitChallenge, IsRestartUI)
};

// --- ranking ---

struct CountryConfigConfig : BaseConfig {
    int id = 0;
    int LangKey = 0;              // language of its names
    std::string countryFlagName;  // picture
    std::vector<std::string> countryCode;
    int randomWeight = 0;  // 0 is never drawn
    FIELDS(id, LangKey, countryFlagName, countryCode, randomWeight)
};
/// A name of a computer player in each language.
struct AINameConfig : BaseConfig {
    int id = 0;
    std::string zh_ch, zh_tw, en, ja, ko, ru, sp, fr, po, ge, In, It, Ma;
    FIELDS(id, zh_ch, zh_tw, en, ja, ko, ru, sp, fr, po, ge, In, It, Ma)
};
struct IRSub {
    virtual ~IRSub() = default;
    virtual int Interface_areaValue() const = 0;
    virtual const std::vector<int>& Interface_randValue() const = 0;
    virtual const std::vector<int>& Interface_randDownValue() const = 0;
};
/// How far ranks up to `areaValue` rise with a level, and fall in a day.
struct RankSubConfig : BaseConfig, IRSub {
    int id = 0;
    int areaValue = 0;
    std::vector<int> randValue, randDownValue;  // least and most
    FIELDS(id, areaValue, randValue, randDownValue)
    int Interface_areaValue() const override { return areaValue; }
    const std::vector<int>& Interface_randValue() const override { return randValue; }
    const std::vector<int>& Interface_randDownValue() const override { return randDownValue; }
};
struct NewRankSettingConfig : BaseConfig {
    int HM_RankShowNum = 0;
    std::vector<int> HM_RankGapRag;
    int moveDownOneT = 0, playerItemScaleT = 0, playerItemscaleV = 0, upInfoHidT = 0, rankSliderT = 0,
        rankAnimUpMaxNum = 0;
    FIELDS(HM_RankShowNum, HM_RankGapRag, moveDownOneT, playerItemScaleT, playerItemscaleV, upInfoHidT, rankSliderT,
           rankAnimUpMaxNum)
};
struct LargeNumConfig : BaseConfig {
    int mag = 0;  // power of ten
    std::string magName;
    FIELDS(mag, magName)
};

// --- read, but not used ---

struct LevelCConfig : BaseConfig {
    int id = 0;
    FIELDS(id)
};
struct FridgeCConfig : BaseConfig {
    int id = 0;
    FIELDS(id)
};
struct FridgeGridCConfig : BaseConfig {
    float id = 0;
    FIELDS(id)
};
struct UIMonitorConfigConfig : BaseConfig {
    int id = 0;
    FIELDS(id)
};

}  // namespace Proj_Sarn
