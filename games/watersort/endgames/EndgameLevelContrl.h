#pragma once
#include "framework/data/SavedRecord.h"
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/data/Lists.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelMode.h"
#include "games/watersort/modes/PlayerProgress.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct EndgameLevelData {
    int curSelectLevelIndex = 1;
    std::vector<int> alreadyComLevelIndexs, alreadyUnlockLevelIndexs;  // won; open and still to be won
    std::vector<int> unlockButNotStartIndexs;                          // open and never entered
    bool isAreadyUnlock = false, isComGuide = false;
    FIELDS(curSelectLevelIndex, alreadyComLevelIndexs, alreadyUnlockLevelIndexs, unlockButNotStartIndexs,
           isAreadyUnlock, isComGuide)
};

class EndgameLevelManager : public GameFramework::RecordManager<EndgameLevelData> {
public:
    void UpdateDataCallBack(const std::string& json) override;
};

/// Boards that somebody has left nearly done, and badly: there is one way out, and nothing helps to find it.
class EndgameLevelContrl : public LevelModelControl<EndgameLevelContrl> {
public:
    void OnInit() override;
    void Updata(float elapse, float realElapse) override;
    void OnNewLevel() override;
    void OnHome() override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

    bool isInGuiding = false;  // the home screen points at the entry
    bool IsAlreadyUnlock() const;
    void Unlock() { levelManager->isAreadyUnlock = true; }
    bool IsComGuide() const { return levelManager->isComGuide; }
    void SetIsComGuide() { levelManager->isComGuide = true; }

    // --- its levels ---
    int CurSelectLevelIndex() const { return levelManager->curSelectLevelIndex; }
    void SetCurSelectLevelIndex(int level) { levelManager->curSelectLevelIndex = level; }
    int LevelCount() const { return static_cast<int>(dicLevel().Count()); }
    bool IsWon(int level) const { return Contains(levelManager->alreadyComLevelIndexs, level); }
    bool IsUnlocked(int level) const { return Contains(levelManager->alreadyUnlockLevelIndexs, level); }
    bool IsFresh(int level) const { return Contains(levelManager->unlockButNotStartIndexs, level); }
    /// A video has paid for another try: until it begins, the level is as one that was never entered.
    void PayTry(int level) { AddOnce(levelManager->unlockButNotStartIndexs, level); }
    /// The chosen one is done, but the app ended before its result.
    bool IsUnpaid() { return PlayerProgress::I().WonLevel(levelModelType) == GetLevelReportIndex(); }
    /// Chooses the first level that isn't won.
    void RefreshSelectIndex();

    // --- the mode ---
    const LevelConfig* GetModelLevelConfig() override;
    int GetLevelReportIndex() override { return CurSelectLevelIndex() + 510000; }
    void EnterModel() override;
    void ComOneLevel() override;
    void ExitModel(bool backHome, bool isPassLevelBack) override;
    bool HasProps() const override { return false; }
    bool CountsSteps() const override { return false; }
    bool BeginsWithFullTubes() const override { return true; }
    std::optional<LevelHeader> Header() override {
        return LevelHeader{LangConfigHelper::EndgameModelN(),
                           Format(LangConfigHelper::MainFunUI_Level(), CurSelectLevelIndex()),
                           {},
                           true};
    }
    std::string NoWayText() const override { return GameFramework::LangText("NoWay_EndgameModel"); }

protected:
    void OnModelLevelStart() override;

private:
    void CheckAlreadyUnlockLv();
    void CheckModelUnlock();

    GameFramework::SavedRecord<EndgameLevelManager> levelManager;
    LevelConfig board;  // the level as it was left
    // the sign that points at "again" while nothing can be poured
    float restartTipDelay = 0, restartTipTimer = 10;
    bool restartTipShown = false;
};

}  // namespace DrombPuzzle
