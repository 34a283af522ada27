#pragma once
#include "framework/data/lang/LangModule.h"
#include "games/watersort/home/HomeEntries.h"
#include "games/watersort/modes/LimTimeALevelCtrlBase.h"

namespace engine {
class ClassRegistry;
}

namespace DrombPuzzle {

struct DairlyLevelData : LimTimeALevelDataBase {
    int curGiftLevelIndex = 0;     // where the last gift was taken
    std::vector<int> curLevelIds;  // rows of the series
    int curCirTemp = 0;            // series that were drawn so far
    FIELDS_OF(LimTimeALevelDataBase, curGiftLevelIndex, curLevelIds, curCirTemp)
};

class DairlyLevelManager : public LimTimeALevelMgerBase<DairlyLevelData> {
public:
    void UpdateDataCallBack(const std::string& json) override;
};

/// A short series of levels: announced, open for a while, and a new one some time after it was finished.
class DairlyLevelControl : public LimTimeALevelCtrlBase<DairlyLevelControl> {
public:
    void OnInit() override;
    void OnNewLevel() override;
    static void RegisterClasses(ClassRegistry& registry);
    static std::vector<HomeEntry> HomeEntries();

    DairlyLevelData& Saved() override { return *levelManager; }
    const DairlyLevelData& Saved() const { return *levelManager; }

    bool IsOpenModel() const override;
    int FirstPreTime() override;
    int PreTime() override;
    int RunTime() override;
    bool LevelIsCom() override;
    void ResetAcitivity() override;
    void StartActivity() override;
    void RefreshDairlyTimeDown() override;

    const LevelConfig* GetModelLevelConfig() override;
    int GetLevelReportIndex() override { return Saved().curLevelIndex + 400000; }
    bool IsMaskLevel() const override;
    std::string Title() const override { return GameFramework::LangText("DairlyModel_T"); }
    void ComOneLevel() override;
    void ExitModel(bool backHome, bool isPassLevelBack) override;

protected:
    void OnLevelsRead() override { StartClock(); }
    void OnLevelDataMixed() override;
    void CreateDailyStateFsm() override;

private:
    void UpdateLevelIDs();
    std::vector<int> LevelIdsByProcess() const;

    GameFramework::SavedRecord<DairlyLevelManager> levelManager;
};

}  // namespace DrombPuzzle
