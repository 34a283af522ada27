#pragma once
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// A calendar of levels, with a trophy for each full month.
class TrophyLevelCtrl : public LockedMode<TrophyLevelCtrl> {
public:
    /// Whether that day's level is done.
    bool IsComData(int /*year*/, int /*month*/, int /*day*/) const { return true; }
    void UpdateCurSelectData() {}

    std::string NextText() const override { return LangConfigHelper::TrophyGBack_btn(); }
    bool LeadsBack() const override { return true; }
    bool PaysAlways() const override { return true; }
    /// To its calendar, wherever that is.
    void LeaveResult(bool backHome, bool isLevelUp, bool toRankPage) override;

protected:
    bool StaysInMode() const override { return true; }
};

}  // namespace DrombPuzzle
