#include "games/drawline/start/RegisterGame.h"

#include "common/landscape/Earth.h"
#include "framework/data/AddClasses.h"
#include "games/drawline/data/SavedRecords.h"
#include "games/drawline/items/ItemManager.h"
#include "games/drawline/line/DrawLine.h"
#include "games/drawline/line/GuideDots.h"
#include "games/drawline/line/PencilView.h"
#include "games/drawline/outage/NetOutageUI.h"
#include "games/drawline/play/cars/CarView.h"
#include "games/drawline/play/cars/CarVoice.h"
#include "games/drawline/play/cars/YellowCar.h"
#include "games/drawline/play/props/Flags.h"
#include "games/drawline/play/props/Ground.h"
#include "games/drawline/play/props/People.h"
#include "games/drawline/play/props/Solution.h"
#include "games/drawline/play/props/Surroundings.h"
#include "games/drawline/play/props/Traps.h"
#include "games/drawline/race/RaceAwardUI.h"
#include "games/drawline/race/RaceFailUI.h"
#include "games/drawline/race/RaceInfoUI.h"
#include "games/drawline/screens/FailUI.h"
#include "games/drawline/screens/GameUI.h"
#include "games/drawline/screens/HomeUI.h"
#include "games/drawline/screens/InfoVictoryUI.h"
#include "games/drawline/screens/LoadUI.h"
#include "games/drawline/screens/PauseUI.h"
#include "games/drawline/screens/RaceOpenUI.h"
#include "games/drawline/screens/ReliveUI.h"
#include "games/drawline/screens/SelectLevelUI.h"
#include "games/drawline/screens/SpecialLevelUI.h"
#include "games/drawline/screens/TipUI.h"
#include "games/drawline/screens/VictoryUI.h"
#include "games/drawline/skin/CarSkinUI.h"
#include "games/drawline/skin/SkinUI.h"
#include "games/drawline/start/GameStart.h"
#include "games/drawline/start/GMUI.h"
#include "games/drawline/start/MineGameMain.h"

namespace Proj_Quib {

using GameFramework::AddAll;
using GameFramework::AddRecords;

void RegisterClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    AddRecords<LevelManager, RaceManager, Skin::SkinManager, Item::ItemManager, PurseManager>(registry, "Proj_Quib");
    AddAll<MineGameMain, GameStart, KnownPlaces, DrawLine, Ground, Solution, Water, CarView, CarVoice, PencilView,
           GuideDots>(registry);
    AddAll<YellowCar, BluCar, NpcCar, WheelCol, CarMove, FlagRotate, BuleFlagRotate, FlagPosition>(registry);
    AddAll<NowTest, JinBi, MagicMirror, RagdollDeath, PlayerCar, BuleCar, CarBase, SpecialLevel>(registry);
    AddAll<BlackLine, NoLineMaterial>(registry);
    AddAll<Cannon, Shell, Elevator, BombShell, trapButton, ButtonElv, CountDown, HuaBanChe, YouTong, PeopleAnimation>(
        registry);
    AddAll<LoadUI, GameUI, VictoryUI, InfoVictoryUI, FailUI, ReliveUI, NetOutageUI, GMUI, PauseUI, SpecialLevelUI>(
        registry);
    AddAll<SelectLevelUI, SelLvItem, CirculateViewQUIB, CarSkinUI, CarSkinItem, GasSkinItem>(registry);
    AddAll<HomeUI, SkinUI, PageItem, SkinItem, TipUI, LoadingUI>(registry);
    AddAll<RaceOpenUI, RaceInfoUI, RaceAwardUI, RaceFailUI>(registry);
}

}  // namespace Proj_Quib
