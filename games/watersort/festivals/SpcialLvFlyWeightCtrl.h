#pragma once
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// Base of the festivals: two levels and a gift a day between two dates.
template <class T>
class SpcialLvFlyWeightCtrl : public LockedMode<T> {
public:
    std::string GetLevelName() const { return {}; }
    /// Both levels are won and all gifts taken.
    bool ActivityIsCom() const { return false; }
    std::optional<LevelHeader> Header() override {
        const LevelConfig* row = this->GetModelLevelConfig();
        return LevelHeader{
            GetLevelName(), row && row->comStepNum > 0 ? LevelControl::I().GetStepTexShow() : "", {}, true};
    }
};

}  // namespace DrombPuzzle
