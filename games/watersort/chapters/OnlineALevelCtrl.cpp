#include "games/watersort/chapters/OnlineALevelCtrl.h"

#include "games/watersort/data/ConfigMgr.h"

namespace DrombPuzzle {

void OnlineALevelCtrl::OnNewLevel() {
    if (IsOpenModel() && !IsAlreadyUnlock() &&
        LevelControl::I().CurLevelIndex() > ConfigMgr::Instance().settingConfig.OnlineLevelUnlockLv)
        UnlockDairlyModel();
}

}  // namespace DrombPuzzle
