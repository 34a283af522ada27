#include "games/watersort/start/RegisterGame.h"

#include "framework/data/DataManagerBase.h"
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
    const std::string record = GameFramework::ModelRegister("DrombPuzzle");
    registry.Add<LevelManager>({record});
    registry.Add<GuideManager>({record});
    registry.Add<AddCupManager>({record});
    registry.Add<TapItemManager>({record});
    registry.Add<RevoItemManager>({record});
    registry.Add<TipItemManager>({record});
    registry.Add<RearrItemManager>({record});

    RegisterLevelClasses(registry);
    RegisterHomeClasses(registry);
    RegisterResultClasses(registry);
    RegisterPopupClasses(registry);
    registry.Add<UI::MainMenu::MainFunPropItem>();
}

}  // namespace DrombPuzzle
