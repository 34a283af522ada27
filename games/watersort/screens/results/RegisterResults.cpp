#include "games/watersort/screens/results/RegisterResults.h"

#include "engine/base/ClassRegistry.h"
#include "games/watersort/screens/results/DeadReplayUI.h"
#include "games/watersort/screens/results/GameEndPopUI.h"
#include "games/watersort/screens/results/GameFailUI.h"
#include "games/watersort/screens/results/GameReliveUI.h"
#include "games/watersort/screens/results/GameRestartUI.h"
#include "games/watersort/screens/results/GameSettleUI.h"
#include "games/watersort/screens/results/RewardShower.h"

namespace DrombPuzzle {

void RegisterResultClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    registry.Add<RewardShower>();
    registry.Add<GameSettleUI>();
    registry.Add<GameReliveUI>();
    registry.Add<GameFailUI>();
    registry.Add<GameEndPopUI>();
    registry.Add<GameRestartUI>();
    registry.Add<DeadReplayUI>();
}

}  // namespace DrombPuzzle
