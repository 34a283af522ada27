#include "games/packing/start/RegisterGame.h"

#include "games/packing/data/LevelDataManager.h"
#include "games/packing/fridge/Doors.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/SceneObjFinder.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/ranking/RankManager.h"
#include "games/packing/screens/RegisterScreens.h"
#include "games/packing/start/GameStart.h"

namespace Proj_Sarn {

namespace {
template <class... T>
void AddAll(ClassRegistry& registry) {
    (registry.Add<T>(), ...);
}
template <class... T>
void AddRecords(ClassRegistry& registry) {
    (registry.Add<T>({GameFramework::ModelRegister("Proj_Sarn")}), ...);
}
}  // namespace

void RegisterClasses(ClassRegistry& registry) {
    AddRecords<LevelDataManager, TestDataManager, RankManager, Item::ItemManager>(registry);
    AddAll<GameStart, SceneObjFinder>(registry);
    AddAll<MoveControl, GridEntity, GridDownUnitCollider, ItemEntity, ItemGroupEntity, ItemGroupInfoSO, Bowkont>(
        registry);
    AddAll<FridgeAni, CabinetAni, FurnitureFace>(registry);
    UI::MainMenu::RegisterScreens(registry);
}

}  // namespace Proj_Sarn
