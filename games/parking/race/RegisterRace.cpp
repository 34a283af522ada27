#include "framework/data/AddClasses.h"
#include "games/parking/race/ProcessBarUI.h"
#include "games/parking/race/RaceDetailUI.h"
#include "games/parking/race/RaceResultUI.h"
#include "games/parking/race/RaceStartUI.h"

namespace Proj_Tavik {

void RegisterRace(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddRecords<RaceManager>(registry, "Proj_Tavik");
    GameFramework::AddAll<RaceStartUI, RaceStartItem, ProcessBarUI, ProgressItem, RaceDetailUI, DetailItem,
                          RaceGetRewardUI, RaceNotRewardUI>(registry);
}

}  // namespace Proj_Tavik
