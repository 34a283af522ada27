#include "games/colourparking/start/RegisterGame.h"

#include "framework/data/AddClasses.h"
#include "framework/data/DataManagerBase.h"
#include "games/colourparking/controls/CameraControl.h"
#include "games/colourparking/data/LevelDatamanager.h"
#include "games/colourparking/data/SkinDataManager.h"
#include "games/colourparking/data/TimerDataManager.h"
#include "games/colourparking/data/UserDataManager.h"
#include "games/colourparking/items/ItemManager.h"
#include "games/colourparking/screens/level/GameUI.h"
#include "games/colourparking/screens/menu/CollectionUI.h"
#include "games/colourparking/screens/menu/LuckyBagUI.h"
#include "games/colourparking/screens/menu/SettingUI.h"
#include "games/colourparking/screens/menu/ShopUI.h"
#include "games/colourparking/screens/menu/SkinMallUI.h"
#include "games/colourparking/screens/overlays/GuideUI.h"
#include "games/colourparking/screens/overlays/NewsUI.h"
#include "games/colourparking/screens/overlays/QuietUI.h"
#include "games/colourparking/screens/overlays/SceneSwitchUI.h"
#include "games/colourparking/screens/overlays/TipUI.h"
#include "games/colourparking/screens/results/LostUI.h"
#include "games/colourparking/screens/results/VictoryUI.h"
#include "games/colourparking/start/GameStart.h"
#include "games/colourparking/street/BoardShow.h"
#include "games/colourparking/street/CarLook.h"
#include "games/colourparking/street/CarPortMono.h"
#include "games/colourparking/street/ColourMark.h"
#include "games/colourparking/street/ConveyorBeltMono.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/street/RoadMeshGenerate.h"
#include "games/colourparking/street/RoadTriggers.h"
#include "games/colourparking/street/UFOMono.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"

namespace Proj_Pelk {

using GameFramework::AddAll;
using GameFramework::AddRecords;

void RegisterClasses(ClassRegistry& registry) {
    AddRecords<LevelDatamanager, UserDataManager, SkinDataManager, TimerDataManager, ItemManager>(registry,
                                                                                                  "Proj_Pelk");
    AddAll<GameStart, KRSCamera, GameManager, RoadMeshGenerate, ParkingControl, WaitCarPensonGenerate>(registry);
    AddAll<PlayerControl, CarLook, BoardShow, ColourMark, CarPortMono, ConveyorBeltMono, UFOMono,
           PlayerSwitchAStarCollider, GateControl>(registry);
    using namespace UI::MainMenu;
    AddAll<GameUI, GuideUI, TipUI, SceneSwitchUI, GameCompleteBeforeUI, VictoryUI, ReliveUI, FailUI, LoadingUI,
           ActivityUI>(registry);
    AddAll<SettingUI, PauseUI, ItemBuyUI, MainShopUI, LuckyBagUI, SkinMallUI, SkinMallItem, NewUnlockUI, NewSkinUI,
           NewCollectionUnlockUI, CollectionUI, CollectionItem>(registry);
    AddAll<CoinsDisplay, SpendCurrencyDisplay>(registry);
}

}  // namespace Proj_Pelk
