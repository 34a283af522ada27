#include "games/drawline/start/RegisterGame.h"

#include "common/landscape/Earth.h"
#include "framework/data/AddClasses.h"
#include "games/drawline/data/SavedRecords.h"
#include "games/drawline/items/ItemManager.h"
#include "games/drawline/play/DrawLine.h"
#include "games/drawline/play/Flags.h"
#include "games/drawline/play/Ground.h"
#include "games/drawline/play/props/People.h"
#include "games/drawline/play/props/Surroundings.h"
#include "games/drawline/play/props/Traps.h"
#include "games/drawline/play/Solution.h"
#include "games/drawline/play/views/CarView.h"
#include "games/drawline/play/views/CarVoice.h"
#include "games/drawline/play/views/GuideDots.h"
#include "games/drawline/play/views/PencilView.h"
#include "games/drawline/play/YellowCar.h"
#include "games/drawline/screens/CarSkinUI.h"
#include "games/drawline/screens/FailUI.h"
#include "games/drawline/screens/GameUI.h"
#include "games/drawline/screens/GMUI.h"
#include "games/drawline/screens/HomeUI.h"
#include "games/drawline/screens/InfoVictoryUI.h"
#include "games/drawline/screens/LoadUI.h"
#include "games/drawline/screens/NetOutageUI.h"
#include "games/drawline/screens/PauseUI.h"
#include "games/drawline/screens/race/RaceAwardUI.h"
#include "games/drawline/screens/race/RaceFailUI.h"
#include "games/drawline/screens/race/RaceInfoUI.h"
#include "games/drawline/screens/race/RaceOpenUI.h"
#include "games/drawline/screens/ReliveUI.h"
#include "games/drawline/screens/SelectLevelUI.h"
#include "games/drawline/screens/SkinUI.h"
#include "games/drawline/screens/SpecialLevelUI.h"
#include "games/drawline/screens/TipUI.h"
#include "games/drawline/screens/VictoryUI.h"
#include "games/drawline/start/GameStart.h"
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
