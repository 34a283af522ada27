#pragma once
#include "framework/data/SavedRecord.h"
#include "games/watersort/data/DataInfo.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelMode.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct TropyLevelData {
    bool isAreadyUnlock = false;
    std::vector<int> curLevelDate, startDate;         // year, month, day; the second is only kept
    std::vector<std::string> alreadyUnlockDataInfos;  // "2027/2/9_57_0": days with a level, its row and shift
    std::vector<std::string> alreadyComDataInfos;     // "2027/2/9": days that are won
    std::vector<int> curAlreadyComLevelIndexs;        // rows that aren't drawn
    int curCirMixParam_Noraml = 0, curCirMixParam_Fif = 0, curCirMixParam_mul = 0;  // rounds through each kind's levels
    int lastSpecialLevelT = 0;
    bool havePopUnlockPopUI = false, haveComGuide = false;
    FIELDS(isAreadyUnlock, curLevelDate, startDate, alreadyUnlockDataInfos, alreadyComDataInfos,
           curAlreadyComLevelIndexs, curCirMixParam_Noraml, curCirMixParam_Fif, curCirMixParam_mul, lastSpecialLevelT,
           havePopUnlockPopUI, haveComGuide)
};

class TrophyLevelManager : public GameFramework::RecordManager<TropyLevelData> {
public:
    void UpdateDataCallBack(const std::string& json) override;
    void OnSave() override;
    /// False on the day that stands there already.
    bool UpdateTimeRecord();
};

/// A level for each day of the calendar; whoever wins all of a month gets its cup.
class TrophyLevelCtrl : public LevelModelControl<TrophyLevelCtrl> {
public:
    void OnInit() override;
    void Updata(float elapse, float realElapse) override;
    void OnNewLevel() override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

    bool IsAlreadyUnlock() const;
    bool isInGuiding = false;  // the home screen points at the entry
    bool HaveComGuide() const { return levelManager->haveComGuide; }
    void SetHaveComGuide() { levelManager->haveComGuide = true; }
    void SetHavePopUnlockPopUI() { levelManager->havePopUnlockPopUI = true; }

    // --- days ---
    DataInfo curSelectData;            // the day that is played
    DataInfo minDateTime;              // the first day of the first month
    std::optional<DataInfo> wonMonth;  // its last day was just won; its cup is still to be shown
    bool IsComData(int year, int month, int day) const { return IsComData(DataInfo(year, month, day)); }
    bool IsComData(const DataInfo& day) const;
    /// The whole month.
    bool IsComData(int year, int month) const;
    int WonDaysOf(int year, int month) const;
    /// The day has a level already, which isn't won yet.
    bool CheckeDayUnlock(const DataInfo& day) const { return drawnLevels.contains(day); }
    /// A video has paid for that day. Its level is drawn when it begins.
    void PayDay(const DataInfo& day) { drawnLevels.try_emplace(day); }
    /// Chooses the last day that isn't won.
    void UpdateCurSelectData();
    /// Chooses a day of that month.
    void UpdateSelectData(int year, int month);
    void SaveDataInfos();

    // --- the mode ---
    const LevelConfig* GetModelLevelConfig() override;
    int GetLevelReportIndex() override;
    bool IsMaskLevel() const override { return curDiffType == DiffType::Mask; }
    std::string Title() const override;
    void ComOneLevel() override;
    std::string NextText() const override { return LangConfigHelper::TrophyGBack_btn(); }
    bool LeadsBack() const override { return true; }
    bool PaysAlways() const override { return true; }
    /// To its calendar, wherever that is.
    void LeaveResult(bool backHome, bool isLevelUp, bool toRankPage) override;

protected:
    void OnLevelsRead() override { RebuildPools(); }
    void OnModelLevelStart() override;
    bool StaysInMode() const override { return true; }

private:
    struct LevelRData {
        int curRLevelIndex = 0, cirParam = 0;  // row, and how far it is shifted; 0 is still to be drawn
    };
    void ReadDataInfos();
    void Select(const DataInfo& day);
    void SelectFirstOpenDay(int mostSteps);
    void RebuildPools();
    std::vector<int>& PoolOf(DiffType kind);
    int& RoundOf(DiffType kind);
    DiffType KindOf(const LevelConfig& level) const;
    void LogChoice(const std::vector<int>& wanted);
    const LevelConfig* DrawDayLevel(bool retried);

    GameFramework::SavedRecord<TrophyLevelManager> levelManager;
    DiffType curDiffType = DiffType::Normal;
    std::map<DataInfo, LevelRData> drawnLevels;
    std::vector<DataInfo> wonDays;
    std::vector<int> normalLevelIds, mulLevelIds, fifLevelIds;  // rows that are still to be drawn
    float checkTimer = 0;
    bool isRead = false;  // the record; before that nothing is written into it
};

}  // namespace DrombPuzzle
