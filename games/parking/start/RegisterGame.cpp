#include "games/parking/start/RegisterGame.h"

#include "framework/data/AddClasses.h"
#include "games/parking/chest/CollectKeyControl.h"
#include "games/parking/player/ItemControl.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/start/GameStart.h"

namespace Proj_Tavik {

void RegisterClasses(ClassRegistry& registry) {
    using namespace level;
    // In the order in which they are read; those of single features follow.
    GameFramework::AddRecords<LevelDatamanager, ChallengeLevelDataManager, SkinDataManager, GameTaskDataManager,
                              BusLevelManager, BossChallengeDataManager, UserDataManager, CollectKeyManager,
                              ItemManager, PurseManager>(registry, "Proj_Tavik");
    registry.Add<GameStart>();
    for (const auto& room :
         {RegisterSeasons, RegisterStreet, RegisterCity, RegisterToolkit, RegisterScreens, RegisterChest, RegisterSkins,
          RegisterDays, RegisterTasks, RegisterRace, RegisterChallenges, RegisterDraw, RegisterRanks, RegisterTravel})
        room(registry);
}

}  // namespace Proj_Tavik
