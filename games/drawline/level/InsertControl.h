#pragma once
#include "framework/core/games/ControlBase.h"

namespace Proj_Quib::Insert {

/// Keeps interstitials away from beginners: none comes before enough levels were passed, in all and in this run.
class InsertControl : public GameFramework::ControlBase<InsertControl> {
public:
    void AddTmpLevelComplete() { ++levelsThisRun; }
    /// Asks for one; the SDK has the last word. False when it is too early to ask.
    bool ShowInsert(bool pauseGame);

private:
    int levelsThisRun = 0;
};

}  // namespace Proj_Quib::Insert
