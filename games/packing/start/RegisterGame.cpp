#include "games/packing/start/RegisterGame.h"

#include "framework/data/AddClasses.h"
#include "games/packing/data/LevelDataManager.h"
#include "games/packing/fridge/Doors.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/SceneObjFinder.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/ranking/RankManager.h"
#include "games/packing/screens/RegisterScreens.h"
#include "games/packing/start/GameStart.h"
#include "games/packing/start/GMWindow.h"

namespace Proj_Sarn {

using GameFramework::AddAll;
using GameFramework::AddRecords;

void RegisterClasses(ClassRegistry& registry) {
    AddRecords<LevelDataManager, RankManager, Item::ItemManager>(registry, "Proj_Sarn");
    registry.Add<TestDataManager>({GameFramework::ModelRegister("Proj_Sarn", false)});  // its text is no record
    AddAll<GameStart, SceneObjFinder, GMWindow>(registry);
    AddAll<MoveControl, GridEntity, GridDownUnitCollider, ItemEntity, ItemGroupEntity, ItemGroupInfoSO, Bowkont>(
        registry);
    AddAll<FridgeAni, CabinetAni, FurnitureFace>(registry);
    UI::MainMenu::RegisterScreens(registry);
}

}  // namespace Proj_Sarn
