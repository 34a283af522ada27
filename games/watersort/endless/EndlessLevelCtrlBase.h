#pragma once
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// What both endless modes have in common. They aren't built yet.
template <class T>
class EndlessLevelCtrlBase : public LockedMode<T> {
public:
    int GetLevelReportIndex() override { return -1; }
    std::vector<int> CupsPerRow() const override { return {}; }
    int LayersPerTube() const override { return 0; }
    bool RefillsTubes() const override { return true; }
    bool IsBoardKept() const override { return true; }
    bool CountsSteps() const override { return false; }
    std::optional<LevelHeader> Header() override { return LevelHeader{LangConfigHelper::EndlessMainFun_T()}; }
    std::string NoWayText() const override { return GameFramework::LangText("EndlessNoWayTip"); }

protected:
    bool StaysInMode() const override { return true; }
};

class EndlessLevelControl : public EndlessLevelCtrlBase<EndlessLevelControl> {};

/// Against the clock.
class EndLessTLevelControl : public EndlessLevelCtrlBase<EndLessTLevelControl> {
public:
    bool KeepsSteps() const override { return false; }
    std::optional<LevelHeader> Header() override { return LevelHeader{.first = "", .secondsLeft = 0}; }
    std::string NoWayText() const override { return GameFramework::LangText("EndlessTip_NoWayAutoReset"); }
};

}  // namespace DrombPuzzle
