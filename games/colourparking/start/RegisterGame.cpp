#include "games/colourparking/start/RegisterGame.h"

#include "framework/data/AddClasses.h"
#include "framework/data/DataManagerBase.h"
#include "games/colourparking/collection/CollectionUI.h"
#include "games/colourparking/data/LevelDatamanager.h"
#include "games/colourparking/data/SkinDataManager.h"
#include "games/colourparking/data/UserDataManager.h"
#include "games/colourparking/flow/SceneSwitchUI.h"
#include "games/colourparking/items/ItemManager.h"
#include "games/colourparking/items/ShopUI.h"
#include "games/colourparking/luckybag/LuckyBagUI.h"
#include "games/colourparking/luckybag/TimerDataManager.h"
#include "games/colourparking/screens/GameUI.h"
#include "games/colourparking/screens/LostUI.h"
#include "games/colourparking/screens/NewUnlockUI.h"
#include "games/colourparking/screens/QuietUI.h"
#include "games/colourparking/screens/SettingUI.h"
#include "games/colourparking/screens/VictoryUI.h"
#include "games/colourparking/skins/NewSkinUI.h"
#include "games/colourparking/skins/SkinMallUI.h"
#include "games/colourparking/start/GameStart.h"
#include "games/colourparking/street/BoardShow.h"
#include "games/colourparking/street/CameraControl.h"
#include "games/colourparking/street/CarLook.h"
#include "games/colourparking/street/CarPortMono.h"
#include "games/colourparking/street/ColourMark.h"
#include "games/colourparking/street/ConveyorBeltMono.h"
#include "games/colourparking/street/GameManager.h"
#include "games/colourparking/street/GuideUI.h"
#include "games/colourparking/street/ParkingControl.h"
#include "games/colourparking/street/PlayerControl.h"
#include "games/colourparking/street/RoadMeshGenerate.h"
#include "games/colourparking/street/RoadTriggers.h"
#include "games/colourparking/street/TipUI.h"
#include "games/colourparking/street/UFOMono.h"
#include "games/colourparking/street/WaitCarPensonGenerate.h"

namespace Proj_Pelk {

using GameFramework::AddAll;
using GameFramework::AddRecords;

void RegisterClasses(ClassRegistry& registry) {
    AddRecords<LevelDatamanager, UserDataManager, SkinDataManager, TimerDataManager, ItemManager>(registry,
                                                                                                  "Proj_Pelk");
    AddAll<GameStart, KRSCamera, GameManager, RoadMeshGenerate, ParkingControl, WaitCarPensonGenerate>(registry);
    AddAll<PlayerControl, CarLook, BoardShow, ColourMark, CarPortMono, ConveyorBeltMono, UFOMono, SpotVideoBtn,
           PlayerSwitchAStarCollider, GateControl>(registry);
    using namespace UI::MainMenu;
    AddAll<GameUI, GuideUI, TipUI, SceneSwitchUI, GameCompleteBeforeUI, VictoryUI, ReliveUI, FailUI, LoadingUI,
           ActivityUI>(registry);
    AddAll<SettingUI, PauseUI, ItemBuyUI, MainShopUI, LuckyBagUI, SkinMallUI, SkinMallItem, NewUnlockUI, NewSkinUI,
           NewCollectionUnlockUI, CollectionUI, CollectionItem>(registry);
    AddAll<CoinsDisplay, SpendCurrencyDisplay>(registry);
}

}  // namespace Proj_Pelk
