#pragma once
#include "framework/data/lang/LangModule.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/rewards/RewardSystem.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct EveryChallData {
    bool isAreadyUnlock = false;
    std::vector<int> curLevelDate;  // year, month, day
    int curRealLevelIndex = -1;     // row of the day's level; -1 none yet
    int curLevelIndex = 1;          // days that were there
    int curComLevelIndex = 0;       // the last one that was won; 0 none
    std::vector<int> alreadyShowLevels, waitGetRewardLevels;
    int maskLevelFlag = 0;  // days since the last covered level
    bool isMaskLevel = false;
    FIELDS(isAreadyUnlock, curLevelDate, curRealLevelIndex, curLevelIndex, curComLevelIndex, alreadyShowLevels,
           waitGetRewardLevels, maskLevelFlag, isMaskLevel)
};

class EveryChallManager : public GameFramework::RecordManager<EveryChallData> {
public:
    void UpdateDataCallBack(const std::string& json) override;
    void UpdateTimeRecord();
    bool IsToday() const;
};

/// What the chests along the way hold: the first time round, and from then on.
class EveryChallRDsystem : public RewardSystem<ComRewardData> {
public:
    EveryChallRDsystem();
    /// By the chest's day.
    std::vector<ComRewardData> RefreshRewardDatas(const Args& args) override;

private:
    using Table = std::vector<std::vector<ComRewardData>>;
    static Table ParseRewardTable(const std::vector<std::string>& rows);
    Table firstRewards, afterRewards;
};

/// One level a day. Days that are won lead along chests; behind the last one the way begins anew.
class EveryChallLevelCrtl : public LevelModelControl<EveryChallLevelCrtl> {
public:
    void OnInit() override;
    void Updata(float elapse, float realElapse) override;
    void OnNewLevel() override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

    bool IsAlreadyUnlock() const;
    void Unlock() { levelManager->isAreadyUnlock = true; }
    bool CurLevelIsCom() const { return levelManager->curComLevelIndex == levelManager->curLevelIndex; }
    std::vector<int>& WaitGetRewardLevels() { return levelManager->waitGetRewardLevels; }

    // --- the way of chests ---
    std::vector<int> rewardStage;  // the days on which one opens; with the last the round ends
    Ref<EveryChallRDsystem> everyChallRDsystem;
    int maxShowPro() const { return rewardStage.empty() ? 0 : rewardStage.back(); }
    /// Days won in this round.
    int GetCurShowLevelPro() const;
    int GetRewardStageIndex(int day) const;
    /// The chests of the first round hold more.
    bool IsOneBound() const;

    // --- the mode ---
    const LevelConfig* GetModelLevelConfig() override;
    int GetLevelReportIndex() override { return levelManager->curLevelIndex + 500000; }
    bool IsMaskLevel() const override { return levelManager->isMaskLevel; }
    std::string Title() const override { return GameFramework::LangText("EveryChall_T"); }
    /// Opens the chests that were reached since the last win.
    void ComOneLevel() override;
    void ExitModel(bool backHome, bool isPassLevelBack) override;

protected:
    void OnLevelsRead() override;
    void OnLevelDataMixed() override;
    void OnModelLevelStart() override;
    void OnDestroyed() override { DestroyNow(everyChallRDsystem); }

private:
    struct DiffRule {
        int fromLevel = 0;
        std::vector<int> groups;
    };
    int StageProgress(int day) const;
    void ParseDiffRules();
    std::vector<int> GetDiffLevelList() const;
    /// The day's level is won, but the app ended before its result: the day waits for the player to fetch it.
    bool IsUnpaid();
    void CheckUpdateCurLevel();
    void RefreshTodayLevel();
    void DrawTodayLevel();

    GameFramework::SavedRecord<EveryChallManager> levelManager;
    std::vector<DiffRule> diffRules;
    float dateCheckTimer = 0;
    bool isRead = false;  // the table of levels
};

inline EveryChallLevelCrtl& Days() { return EveryChallLevelCrtl::I(); }

}  // namespace DrombPuzzle
