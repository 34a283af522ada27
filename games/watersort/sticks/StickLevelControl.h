#pragma once
#include "framework/data/SavedRecord.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LevelMode.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct StickLevelData {
    int curSelectLevelIndex = 1;  // the one that is played next
    int curMaxLevelIndex = 0;     // the highest that was reached
    bool isAreadyUnlock = false, isComGuide = false;
    FIELDS(curSelectLevelIndex, curMaxLevelIndex, isAreadyUnlock, isComGuide)
};

class StickLevelManager : public GameFramework::RecordManager<StickLevelData> {
public:
    void UpdateDataCallBack(const std::string& json) override;
};

/// Levels with food on skewers in place of liquid in tubes, numbered for themselves. Past the end of their table its
/// later part comes again and again.
class StickLevelControl : public LevelModelControl<StickLevelControl> {
public:
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();
    void OnInit() override;
    void OnNewLevel() override;
    void OnHome() override { CheckModelUnlock(); }

    // --- unlocking ---
    bool isInGuiding = false;  // the home screen points at the entry, then the list at its button
    bool IsAreadyUnlock() const;
    void SetIsAreadyUnlock(bool on) { levelManager->isAreadyUnlock = on; }
    bool IsComGuide() const { return levelManager->isComGuide; }
    void SetIsComGuide(bool done) { levelManager->isComGuide = done; }
    void CheckModelUnlock();

    // --- its levels ---
    bool LevelUp = false;  // a new one was reached; the way there is shown once
    int CurSelectLevelIndex() const { return levelManager->curSelectLevelIndex; }
    void SetCurSelectLevelIndex(int level) { levelManager->curSelectLevelIndex = level; }
    int CurMaxLevelIndex() const { return std::max(levelManager->curMaxLevelIndex, levelManager->curSelectLevelIndex); }
    const LevelConfig* GetRealLvConfig(int level) const override;

    // --- the mode ---
    int LevelColorMix(int kind) override;
    const LevelConfig* GetModelLevelConfig() override { return GetRealLvConfig(CurSelectLevelIndex()); }
    int GetLevelReportIndex() override { return CurSelectLevelIndex() + 700000; }
    std::string Title() const override;
    bool HasSticks() const override { return true; }
    bool EndGuide() override;
    bool LeadsBack() const override { return true; }
    bool ShowsRanks() const override { return false; }
    bool PaysAlways() const override { return LevelUp; }  // a level that is new to the player
    void ComOneLevel() override;
    /// Home is its list of levels.
    void ExitModel(bool backHome, bool isPassLevelBack) override;

protected:
    void OnLevelDataMixed() override;
    void OnModelLevelStart() override;
    bool StaysInMode() const override { return true; }

private:
    GameFramework::SavedRecord<StickLevelManager> levelManager;
};

}  // namespace DrombPuzzle
