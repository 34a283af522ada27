#pragma once
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {

/// The numbered levels, one after the other. Past the end of the table its later part comes again and again.
class NormalLevelControl : public LevelModelControl<NormalLevelControl> {
public:
    void OnInit() override;

    const LevelConfig* GetModelLevelConfig() override;
    int GetLevelReportIndex() override;
    bool IsMaskLevel() const override;
    bool IsOnPath() const override;
    std::string Title() const override;
    SoundId Music() const override;  // races have their own
    std::vector<std::string> LevelStrings() override;
    bool IsBoardKept() const override { return haveRecord && IsOnPath(); }
    void EnterModel() override;
    void ExitModel(bool backHome, bool isPassLevelBack) override;
    void LeaveResult(bool backHome, bool isLevelUp, bool toRankPage) override;

    const LevelConfig* GetRealLvConfig(int levelIndex) const override;
    /// The row of that id, else the last; null only without a table.
    const LevelConfig* GetCurLevelConfig(int id) const;

    // The board and its steps, kept while the player visits the lipstick mode.
    bool haveRecord = false;
    std::vector<std::string> levelDataStr, stepRecords;
    void RecordCurLevelData();

private:
    void OnLevelDataMixed() override;
    void OnModelLevelStart() override;
    void OnLevelsRead() override;
};

}  // namespace DrombPuzzle
