#include "games/watersort/tasks/PlayerDeeds.h"

#include "framework/tools/Utils.h"
#include "games/watersort/tasks/TaskControl.h"
#include "games/watersort/tasks/TitleControl.h"

namespace DrombPuzzle {

using GameFramework::Utils;

void PlayerDeeds::WatchedVideo() {
    TaskControl::I().SetVideoPlayTimes(TaskControl::I().VideoPlayTimes() + 1);
    TitleControl::I().SetVideoPlayNum(TitleControl::I().VideoPlayNum() + 1);
}

void PlayerDeeds::SignedIn() {
    TaskControl::I().SetSignDays(TaskControl::I().SignDays() + 1);
    TitleControl::I().SetSignDayNum(TitleControl::I().SignDayNum() + 1);
}

void PlayerDeeds::GotCoins(int coins) {
    TaskControl::I().SetCurComulCoins(Utils::Sum(TaskControl::I().CurComulCoins(), coins));
    TitleControl::I().SetGetCoinNum(Utils::Sum(TitleControl::I().GetCoinNum(), coins));
}

}  // namespace DrombPuzzle
