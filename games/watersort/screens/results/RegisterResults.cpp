#include "framework/data/AddClasses.h"
#include "games/watersort/rewards/RewardShower.h"
#include "games/watersort/screens/results/DeadReplayUI.h"
#include "games/watersort/screens/results/GameEndPopUI.h"
#include "games/watersort/screens/results/GameFailUI.h"
#include "games/watersort/screens/results/GameReliveUI.h"
#include "games/watersort/screens/results/GameRestartUI.h"
#include "games/watersort/screens/results/GameSettleUI.h"
#include "games/watersort/start/RegisterGame.h"

namespace DrombPuzzle {

void RegisterResultClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<RewardShower, GameSettleUI, GameReliveUI, GameFailUI, GameEndPopUI, GameRestartUI,
                          DeadReplayUI>(registry);
}

}  // namespace DrombPuzzle
