#pragma once
#include "games/watersort/modes/LockedMode.h"

namespace DrombPuzzle {

/// Several levels a day, each with a reward.
class EveryChallLevelCrtl : public LockedMode<EveryChallLevelCrtl> {};

}  // namespace DrombPuzzle
