#include "games/parking/screens/challenge/RegisterChallenges.h"

#include "framework/data/AddClasses.h"
#include "games/parking/screens/bus/BusScreens.h"
#include "games/parking/screens/challenge/BossScreens.h"
#include "games/parking/screens/challenge/GameChallengeFailUI.h"
#include "games/parking/screens/challenge/GameChallengeMenuUI.h"
#include "games/parking/screens/challenge/GameChallengePlayUI.h"
#include "games/parking/screens/challenge/GameChallengeSuccessUI.h"

namespace Proj_Tavik {

void RegisterChallenges(engine::ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<GameChallengeMenuUI, ChallengeItem, ChallengeLVGroupItem, GameChallengePlayUI,
                          GameChallengeSuccessUI, GameChallengeFailUI>(registry);
    GameFramework::AddAll<BossChalengeUI, BossLevelUI, BossChallengeFailUI>(registry);
    GameFramework::AddAll<UI::BusMenu::BusChallengeUI, UI::BusMenu::BusLevelUI, UI::BusMenu::BuyUfoUI, UI::BusMenu::showNpcItem>(registry);
}

}  // namespace Proj_Tavik
