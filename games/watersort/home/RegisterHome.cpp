#include "framework/data/AddClasses.h"
#include "games/watersort/home/FirstPassLevelUI.h"
#include "games/watersort/home/HomeLevelItem.h"
#include "games/watersort/home/HomeMenuUI.h"
#include "games/watersort/home/HomeUI.h"
#include "games/watersort/home/LoadingUI.h"
#include "games/watersort/home/OtherLayouts.h"
#include "games/watersort/skins/BgSkinChange.h"
#include "games/watersort/start/RegisterGame.h"

namespace DrombPuzzle {

using GameFramework::AddAll;

void RegisterHomeClasses(ClassRegistry& registry) {
    using namespace UI;
    using namespace UI::MainMenu;
    AddAll<FirstPassLevelUI, HomeLevelItem, HomeMenuUI, HomeUI, LoadingUI, BgSkinChange>(registry);
    AddAll<MainMenu_IOS::HomeLevelItem, MainMenu_IOS::HomeMenuUI, MainMenu_IOS::HomeUI, MainMenu_IOS::MainFunUI,
           MainMenu_01::HomeUI>(registry);
}

}  // namespace DrombPuzzle
