#include "games/watersort/endless/EndlessLevelFactory.h"

#include "games/watersort/endless/EndlessLevelCtrlBase.h"

namespace DrombPuzzle {

LevelMode& EndlessLevelFactory::Current() const {
    constexpr int againstTheClock = 1;
    if (curEndlessType() == againstTheClock) return EndLessTLevelControl::I();
    return EndlessLevelControl::I();
}

}  // namespace DrombPuzzle
