#include "games/watersort/calendar/TrophyLevelCtrl.h"

#include "games/watersort/data/ProcessControl.h"
#include "games/watersort/home/HomeMenuUICtrl.h"

namespace DrombPuzzle {

void TrophyLevelCtrl::LeaveResult(bool, bool, bool) {
    if (ProcessControl::I().curProcessData.isOpenTrophyChall) return ExitModel_BackHomePage(PageType::TrophyPage, true);
    HomeMenuUICtrl::Instance().AddInPopUI(PopUIType::TrophyChallUI);
    ExitModel_BackHomePage(PageType::HomePage, false);
}

}  // namespace DrombPuzzle
