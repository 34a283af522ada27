#pragma once
#include "common/timers/DayWindow.h"
#include "framework/data/SavedRecord.h"
#include "games/watersort/modes/LevelMode.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

/// With the day that all of this belongs to.
struct LipstickLevelData : CommonGameModule::DayWindow {
    std::vector<std::string> levelDataStr, stepRecoder;  // the board that is played and its pours; none: a fresh one
    bool isAreadyUnlock = false;
    bool isAlreadyStart = false;              // a set runs
    int curLevelIndex = 1;                    // within the set, from 1
    std::vector<int> curLevelIndexs;          // the set: rows of the mode's table
    std::vector<int> normalLevelIndex_today;  // levels of the path on which a set was offered
    int todayComLevelNum = 0;                 // levels of the path won since the last offer
    int todayStartNum = 0;
    int quickPassShowOff = 0;
    FIELDS(levelDataStr, stepRecoder, getDayLimitTimeSpam_Max, getDayLimitTimeSpam_Min, isAreadyUnlock, isAlreadyStart,
           curLevelIndex, curLevelIndexs, normalLevelIndex_today, todayComLevelNum, todayStartNum, quickPassShowOff)
};

/// Whenever records are saved, the board on the screen is kept, too.
class LipstickLevelManager : public GameFramework::RecordManager<LipstickLevelData> {
public:
    void OnSave() override;
};

/// A short side trip out of a normal level: a few levels with tubes of their own, once a day or so. The level that the
/// player came from waits meanwhile, and so does a lipstick board that he leaves.
class LipstickLevelControl : public LevelModelControl<LipstickLevelControl> {
public:
    static void RegisterClasses(ClassRegistry& registry);
    void OnInit() override;
    void Updata(float elapseSeconds, float realElapseSeconds) override;

    // --- the set of the day ---
    bool IsAreadyUnlock() const;
    bool IsAlreadyStart() const { return IsAreadyUnlock() && levelManager->isAlreadyStart; }
    int CurLevelIndex() const { return levelManager->curLevelIndex; }
    int needLevelNum() const;  // levels of a set
    /// Begins a set and offers it, when one is due on this level of the path.
    bool CheckModelStart();
    void ResetTodayData();

    // --- what it pays ---
    int curLevelCoinNum() const;
    int levelCoinRatio() const;  // for a watched video
    int curLevelRatioCoinNum() const { return levelCoinRatio() * curLevelCoinNum(); }
    int comCoinNum() const;  // for the whole set

    // --- what it hears of the path ---
    void OnLevel() override;
    void OnPour(int pours) override;
    void OnLevelWon() override;
    void AddLevelGap();

    // --- its levels ---
    /// The set goes on, or is over: then it no longer runs.
    void ComOneLevel() override;
    void SaveCurLevelCups() override;

    const LevelConfig* GetModelLevelConfig() override;
    int GetLevelReportIndex() override { return GetLevelReportIndex(CurLevelIndex()); }
    static int GetLevelReportIndex(int place) { return 710000 + place; }
    void EnterModel() override;
    void ExitModel(bool backHome, bool isPassLevelBack) override;
    void LeaveResult(bool backHome, bool, bool) override { ExitModel(backHome, false); }
    std::string TubePath() const override { return "ui/MainMenu/items/LipStickCupItem"; }
    std::optional<int> TubeSkin() const override { return 1001; }
    CupItemCtrl* BindTube(SceneObject* object, const CupItemData& data) const override;
    std::vector<std::string> LevelStrings() override { return levelManager->levelDataStr; }
    bool IsBoardKept() const override { return true; }
    bool HasQuickPass() const override { return true; }
    bool HasFaucet() const override { return false; }
    bool LeadsBack() const override { return true; }
    std::string Title() const override;

private:
    void OnModelLevelStart() override;
    void RandomTodayLevels();
    void ForgetBoard();

    GameFramework::SavedRecord<LipstickLevelManager> levelManager;
    int curStepNum = 0, startNeedStepNum = 0;  // pours on the current level of the path; those before an offer
    float dayCheckTimer = 0;
};

}  // namespace DrombPuzzle
