#include "games/watersort/home/AchievementCtl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "games/watersort/data/Messages.h"
#include "games/watersort/home/Home.h"
#include "games/watersort/home/HomeScreen.h"

namespace DrombPuzzle {

void AchievementCtl::GoToRewards(RewardPageName list) {
    HomeScreen* home = Home::I().Screen();
    if (!home) return;
    Home::I().popups.Suspend();  // what else waits comes when the player is back on the path
    home->SetImgFillMask(false);
    pageName = RankPageName::RewardPage;
    rewardPage = list;
    GameFramework::MsgDispatcher::SendMessage(Msg::ShowAchievements);
    home->TurnTo(PageType::RankPage);
}

}  // namespace DrombPuzzle
