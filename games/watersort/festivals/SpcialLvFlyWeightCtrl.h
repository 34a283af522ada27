#pragma once
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// Base of the festivals: two levels and a gift a day between two dates.
template <class T>
class SpcialLvFlyWeightCtrl : public LockedMode<T> {
public:
    std::string GetLevelName() const { return {}; }
};

}  // namespace DrombPuzzle
