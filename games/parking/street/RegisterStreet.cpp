#include "framework/data/AddClasses.h"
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
#include "games/parking/street/StreetLooks.h"
#include "games/parking/street/StreetParts.h"
#include "games/parking/street/StreetShow.h"
#include "games/parking/street/SwipeControl.h"
#include "games/parking/street/Tavik_AIDestinationSetter.h"
#include "games/parking/street/UpDownObstacle.h"

namespace Proj_Tavik {

using GameFramework::AddAll;

void RegisterStreet(ClassRegistry& registry) {
    AddStreetLooks();
    AddAll<GameManager, BoardInput, GuideFinger, AutoRun, SwipeControl, RoadMeshGenerate, StreetGround, StreetShow>(
        registry);
    AddAll<PlayerControl, CarLook, SceneEffLoader, Tavik_AIDestinationSetter, NPCControl, AnimatorWalk>(registry);
    AddAll<Obstacle, ObstacleSkinMono, UpDownObstacle, GateControl, GateEndPoint, Park, PlayerEnterRoad,
           PlayerSwitchAStarCollider, TyreRotate, The3DGuideObj>(registry);
}

}  // namespace Proj_Tavik
