#pragma once
#include "games/watersort/controllers/bases/SingleClass.h"

namespace DrombPuzzle {

class GameSettleUICtrl : public SingleClass<GameSettleUICtrl> {
public:
    bool isSkipLevel = false;  // the level was skipped, not won
};

}  // namespace DrombPuzzle
