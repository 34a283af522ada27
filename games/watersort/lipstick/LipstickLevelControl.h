#pragma once
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {

/// A short side trip out of a normal level, with tubes of its own. It isn't built yet: nothing offers it.
class LipstickLevelControl : public LevelModelControl<LipstickLevelControl> {
public:
    std::vector<std::string> LevelDataStr;
    bool IsAlreadyStart() const { return false; }
    bool CheckModelStart() { return false; }
    int needLevelNum() const { return 0; }
    int TodayComLevelNum() const { return 0; }
    int QuickPassShowOff() const { return 0; }  // by how many levels the quick pass comes later

    int GetLevelReportIndex() override { return 0; }
    void EnterModel() override {}
    void ExitModel(bool, bool) override {}
    void LeaveResult(bool backHome, bool, bool) override { ExitModel(backHome, false); }
    std::string TubePath() const override { return "ui/MainMenu/items/LipStickCupItem"; }
    std::vector<std::string> LevelStrings() override { return LevelDataStr; }
    bool IsBoardKept() const override { return true; }
    bool LeadsBack() const override { return true; }
    void SaveCurLevelCups() {}
    void AddLevelGap() {}
    void AddStepRecord(int /*steps*/) {}
    void CheckModelUnlock(int /*steps*/) {}
};

}  // namespace DrombPuzzle
