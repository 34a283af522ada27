#pragma once

namespace DrombPuzzle {

struct ItemConfig;

enum class ActivityLevelType : int {
    RaceLevel,
    TreasureBoxLevel,
    GiftLevel,
    NewYearActivity,
    ValentineActivity,
    ArchiActivity,
    ChampionshipLevel,
    NTreasureBoxLevel,
    SpecialGift,
    DeadReplay,
    H5GameGuidance,
    EnterH5GameByGuide,
    EnterH5Game,
    OnlineTimeActivity,
};

/// What is reported of levels, events and coins. Part of `AdControl`.
class GameReports {
public:
    // --- the level that is played ---
    void ReportStartLeve(bool restart = false);
    void ReportLevelSucceed();
    void ReportLevelFail();
    void ReportLevelRelive();
    /// Pauses the game while something lies over the level.
    void ReportLevelPause();
    void ReportLevelContinue(bool resumeSound);
    void ReportGameQuit();

    // --- events ---
    void ReportActivityUnlock(ActivityLevelType type);
    void ReportActivityWarmUp(ActivityLevelType type);
    void ReportAcitivityEnter(ActivityLevelType type);
    void ReportActivityStart(ActivityLevelType type, int param1, int param2);
    void ReportActivityReset(ActivityLevelType type, int param1, int param2);
    /// A festival also names the level.
    void ReportActivitySuc(ActivityLevelType type, std::optional<int> level = {});
    void ReportActivityCom(ActivityLevelType type);
    void ReportActivityFail(ActivityLevelType type, std::optional<int> level = {});
    /// A value below 1 isn't sent.
    void ReportActivityReward(ActivityLevelType type, int value);

    // --- what the player owns ---
    /// So many more; fewer where it is negative.
    void ReportCoins(int change);
    /// Coins and diamonds; other kinds aren't sent.
    void ReportItemGet(int itemType, int amount, int balance);
    void ReportItemCost(int itemType, int amount, int balance);
    void ReportPropGet(const ItemConfig& prop, int amount, int balance);
    void ReportPropCost(const ItemConfig& prop, int amount, int balance);
    void ReportSkinGet(int skinId, int skinType);
    void ReportSkinUse(int skinId, int skinType);
};

}  // namespace DrombPuzzle
