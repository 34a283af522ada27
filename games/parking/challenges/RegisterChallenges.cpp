#include "framework/data/AddClasses.h"
#include "games/parking/challenges/BossScreens.h"
#include "games/parking/challenges/BusScreens.h"
#include "games/parking/challenges/GameChallengeFailUI.h"
#include "games/parking/challenges/GameChallengeMenuUI.h"
#include "games/parking/challenges/GameChallengePlayUI.h"
#include "games/parking/challenges/GameChallengeSuccessUI.h"
#include "games/parking/challenges/GetMoreLivesUI.h"

namespace Proj_Tavik {

void RegisterChallenges(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<GameChallengeMenuUI, ChallengeItem, ChallengeLVGroupItem, GameChallengePlayUI,
                          GameChallengeSuccessUI, GameChallengeFailUI, GetMoreLivesUI>(registry);
    GameFramework::AddAll<BossChalengeUI, BossLevelUI, BossChallengeFailUI>(registry);
    GameFramework::AddAll<UI::BusMenu::BusChallengeUI, UI::BusMenu::BusLevelUI, UI::BusMenu::BuyUfoUI,
                          UI::BusMenu::showNpcItem>(registry);
}

}  // namespace Proj_Tavik
