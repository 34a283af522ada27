#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/data/LevelConfig.h"

namespace DrombPuzzle {

/// The endless modes, in which completed tubes are filled anew. They aren't built yet: neither can be entered.
class EndlessLevelFactory : public GameFramework::SingleClass<EndlessLevelFactory> {
public:
    bool isReRanking = false;  // the board is being dealt anew; also by the reshuffle prop
    bool noWayIsShow = false;

    bool isInModelState() const { return false; }
    int curEndlessType() const { return 0; }  // 1 against the clock, 2 without a limit
    int CurRestartTimes() const { return 0; }
    int curComCupNum() const { return 0; }
    int CulComCupNum() const { return 0; }
    int MaxComCupNum() const { return 0; }
    int curLevelTimeCount() const { return 0; }
    int curCupWaterNum() const { return 0; }
    std::vector<int> Cups() const { return {}; }
    bool nextIsMaskModel() const { return false; }
    bool CheckIsNeedRefreshDoub() const { return false; }  // the next completed tube is followed by a second one
    int GetLevelReportIndex() const { return -1; }
    const LevelConfig* GetModelLevelConfig() const { return nullptr; }

    void EnterModel() {}
    void CheckIsUnlock() {}
    void ExitModel(bool /*backHome*/, bool /*isLevelUp*/) {}
    void RestartModel() {}
    void ResetRank() {}
    void AddLevelTimeCount() {}
    void AddComCupNum(int /*tubes*/) {}
    void SaveCurLevelCups() {}
    void RevocaData(const std::string& /*tube*/) {}
    void StartPopGameSettleCor() {}
};

}  // namespace DrombPuzzle
