#include "games/parking/start/RegisterGame.h"

#include "framework/data/AddClasses.h"
#include "games/parking/city/RegisterCity.h"
#include "games/parking/controls/CollectKeyControl.h"
#include "games/parking/controls/ItemControl.h"
#include "games/parking/draw/RegisterDraw.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/helpers/RealTimeAnimation.h"
#include "games/parking/race/RegisterRace.h"
#include "games/parking/ranks/RegisterRanks.h"
#include "games/parking/screens/RegisterScreens.h"
#include "games/parking/screens/challenge/RegisterChallenges.h"
#include "games/parking/seasons/RegisterSeasons.h"
#include "games/parking/start/GameStart.h"
#include "games/parking/street/AutoRun.h"
#include "games/parking/street/BoardInput.h"
#include "games/parking/street/CarLook.h"
#include "games/parking/street/GameManager.h"
#include "games/parking/street/GateControl.h"
#include "games/parking/street/GuideFinger.h"
#include "games/parking/street/NPCControl.h"
#include "games/parking/street/Obstacle.h"
#include "games/parking/street/PlayerControl.h"
#include "games/parking/street/RoadMeshGenerate.h"
#include "games/parking/street/SceneEffLoader.h"
#include "games/parking/street/StreetGround.h"
#include "games/parking/street/StreetParts.h"
#include "games/parking/street/StreetShow.h"
#include "games/parking/street/SwipeControl.h"
#include "games/parking/street/Tavik_AIDestinationSetter.h"
#include "games/parking/street/UpDownObstacle.h"
#include "games/parking/travel/RegisterTravel.h"

namespace Proj_Tavik {

using GameFramework::AddAll;
using GameFramework::AddRecords;

void RegisterClasses(ClassRegistry& registry) {
    using namespace level;
    AddRecords<LevelDatamanager, ChallengeLevelDataManager, SkinDataManager, GameTaskDataManager, BusLevelManager,
               BossChallengeDataManager, UserDataManager, CollectKeyManager, ItemManager>(registry, "Proj_Tavik");
    RegisterSeasons(registry);
    AddAll<GameStart, GameManager, BoardInput, GuideFinger, AutoRun, SwipeControl, RoadMeshGenerate, StreetGround,
           StreetShow>(registry);
    AddAll<PlayerControl, CarLook, SceneEffLoader, Tavik_AIDestinationSetter, NPCControl, AnimatorWalk>(registry);
    AddAll<Obstacle, ObstacleSkinMono, UpDownObstacle, GateControl, GateEndPoint, Park, PlayerEnterRoad,
           PlayerSwitchAStarCollider, TyreRotate, The3DGuideObj>(registry);
    registry.Add<RealTimeAnimation>();
    RegisterCity(registry);
    RegisterScreens(registry);
    RegisterRace(registry);
    RegisterChallenges(registry);
    RegisterDraw(registry);
    RegisterRanks(registry);
    RegisterTravel(registry);
}

}  // namespace Proj_Tavik
