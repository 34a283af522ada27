#pragma once
#include "games/watersort/modes/LevelMode.h"

namespace DrombPuzzle {

/// In what the modes differ when a level is shown, won or lost.
struct ModeRules {
    enum class Lost { Nothing, Fail, Revive, Home };

    LevelMode& (*control)();
    LevelMode& (*colours)() = nullptr;  // who shifts the colours; without one, the tubes keep their order, too
    Lost lost = Lost::Nothing;          // out of steps or time
    Lost givenUp = Lost::Nothing;       // the player doesn't want to be revived
    const char* resultScreen = nullptr;
};

/// For a mode that doesn't exist: those of none.
const ModeRules& RulesOf(LevelModelConst::LevelModelType mode);

}  // namespace DrombPuzzle
