#pragma once
#include "framework/core/games/ControlBase.h"

namespace Proj_Quib::Insert {

/// Keeps advertisements away from beginners: no interstitial comes before enough levels were passed, in all and in this
/// run, and no banner before the third level.
class InsertControl : public GameFramework::ControlBase<InsertControl> {
public:
    void AddTmpLevelComplete() { ++levelsThisRun; }
    /// Asks for one; the SDK has the last word. False when it is too early to ask.
    bool ShowInsert(bool pauseGame);
    void ShowBanner() const;

private:
    int levelsThisRun = 0;
};

}  // namespace Proj_Quib::Insert
