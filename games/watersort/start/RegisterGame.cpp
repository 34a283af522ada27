#include "games/watersort/start/RegisterGame.h"

#include "framework/data/AddClasses.h"
#include "games/watersort/controllers/props/MainFunPropItem.h"
#include "games/watersort/controllers/props/MainFunPropManagers.h"
#include "games/watersort/data/RegisterData.h"
#include "games/watersort/modes/GuideControl.h"
#include "games/watersort/modes/LevelManager.h"
#include "games/watersort/screens/home/RegisterHome.h"
#include "games/watersort/screens/level/RegisterLevel.h"
#include "games/watersort/screens/popups/RegisterPopups.h"
#include "games/watersort/screens/results/RegisterResults.h"
#include "games/watersort/start/GameStart.h"

namespace DrombPuzzle {

void RegisterClasses(ClassRegistry& registry) {
    registry.Add<GameStart>();
    RegisterDataClasses(registry);
    GameFramework::AddRecords<LevelManager, GuideManager, AddCupManager, TapItemManager, RevoItemManager,
                              TipItemManager, RearrItemManager>(registry, "DrombPuzzle");

    RegisterLevelClasses(registry);
    RegisterHomeClasses(registry);
    RegisterResultClasses(registry);
    RegisterPopupClasses(registry);
    registry.Add<UI::MainMenu::MainFunPropItem>();
}

}  // namespace DrombPuzzle
