#pragma once
#include "games/watersort/data/LangConfigHelper.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// Chapters that are open for some days.
class OnlineALevelCtrl : public LockedMode<OnlineALevelCtrl> {
public:
    bool IsOpenModel() const { return false; }
    void UnlockDairlyModel() {}
    void OnNewLevel() override;

    std::optional<LevelHeader> Header() override {
        return LevelHeader{LevelControl::I().GetStepTexShow(), LevelControl::I().GetDiffTypeName()};
    }
    std::string NextText() const override { return LangConfigHelper::OnlineLevelExitBtn(); }
    bool LeadsBack() const override { return true; }
    bool PaysAlways() const override { return true; }

protected:
    bool StaysInMode() const override { return true; }
};

}  // namespace DrombPuzzle
