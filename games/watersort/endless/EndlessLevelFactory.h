#pragma once
#include "framework/core/SingleClass.h"
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {

/// The one face of the endless modes, in which completed tubes are filled anew. They aren't built yet: neither can be
/// entered.
class EndlessLevelFactory : public GameFramework::SingleClass<EndlessLevelFactory>, public LevelEvents {
public:
    bool isReRanking = false;  // the board is being dealt anew; also by the reshuffle prop

    /// The one that this process plays.
    LevelMode& Current() const;
    bool isInModelState() const { return false; }
    int curEndlessType() const { return 0; }  // 1 against the clock, 2 without a limit
    int CurRestartTimes() const { return 0; }
    int curComCupNum() const { return 0; }
    int CulComCupNum() const { return 0; }
    int MaxComCupNum() const { return 0; }
    int curLevelTimeCount() const { return 0; }
    int curCupWaterNum() const { return 0; }
    bool CheckIsNeedRefreshDoub() const { return false; }  // the next completed tube is followed by a second one

    void EnterModel() {}
    void RestartModel() {}
    void ResetRank() {}
    void AddLevelTimeCount() {}
    void AddComCupNum(int /*tubes*/) {}
    void SaveCurLevelCups() {}
    void RevocaData(const std::string& /*tube*/) {}
    void StartPopGameSettleCor() {}
};

}  // namespace DrombPuzzle
