#include "games/watersort/calendar/DairlyLevelControl.h"

#include "games/watersort/data/ConfigMgr.h"
#include "games/watersort/home/HomeMenuUICtrl.h"
#include "games/watersort/modes/LevelControl.h"

namespace DrombPuzzle {

void DairlyLevelControl::OnNewLevel() {
    if (!IsAlreadyUnlock() &&
        LevelControl::I().CurLevelIndex() > ConfigMgr::Instance().settingConfig.DailyLevelUnlockLv)
        HomeMenuUICtrl::Instance().AddInPopUI(PopUIType::UnlockDairlyModel);
}

}  // namespace DrombPuzzle
