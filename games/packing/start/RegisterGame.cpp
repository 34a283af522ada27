#include "games/packing/start/RegisterGame.h"

#include "framework/data/AddClasses.h"
#include "games/packing/challenge/ReviveUI.h"
#include "games/packing/challenge/TimeChallengeUI.h"
#include "games/packing/data/LevelDataManager.h"
#include "games/packing/flow/MaskRayUI.h"
#include "games/packing/fridge/Doors.h"
#include "games/packing/fridge/MoveControl.h"
#include "games/packing/helpers/AntiAddictionHelp.h"
#include "games/packing/helpers/SceneObjFinder.h"
#include "games/packing/items/ItemManager.h"
#include "games/packing/ranking/RankItem.h"
#include "games/packing/ranking/RankManager.h"
#include "games/packing/screens/GameCollectionTestUI.h"
#include "games/packing/screens/LoadingUI.h"
#include "games/packing/screens/MainUI.h"
#include "games/packing/screens/RestartUI.h"
#include "games/packing/screens/RewardCoinUI.h"
#include "games/packing/screens/SettingUI.h"
#include "games/packing/screens/SettleUI.h"
#include "games/packing/screens/ShopUI.h"
#include "games/packing/screens/TransitionUI.h"
#include "games/packing/start/GameStart.h"
#include "games/packing/start/GMWindow.h"

namespace Proj_Sarn {

using GameFramework::AddAll;
using GameFramework::AddRecords;

void RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    AddRecords<LevelDataManager, RankManager, Item::ItemManager>(registry, "Proj_Sarn");
    registry.Add<TestDataManager>({GameFramework::ModelRegister("Proj_Sarn", false)});  // its text is no record
    AddAll<GameStart, SceneObjFinder, GMWindow, AntiAddictionHelp>(registry);
    AddAll<MoveControl, GridEntity, GridDownUnitCollider, ItemEntity, ItemGroupEntity, ItemGroupInfoSO, Bowkont>(
        registry);
    AddAll<FridgeAni, CabinetAni, FurnitureFace>(registry);
    AddAll<MainUI, LoadingUI, MaskRayUI, RestartUI, SettingUI, SettleUI, ShopUI, RewardCoinUI, TransitionUI>(registry);
    AddAll<TimeChallengeUI, ReviveUI, GameCollectionTestUI, RankItem, SwingMono>(registry);
}

}  // namespace Proj_Sarn
