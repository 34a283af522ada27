#include "framework/data/AddClasses.h"
#include "games/watersort/screens/popups/SettingUI.h"
#include "games/watersort/screens/popups/TipUI.h"
#include "games/watersort/start/RegisterGame.h"

namespace DrombPuzzle {

void RegisterPopupClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<SettingUI, TipUI>(registry);
}

}  // namespace DrombPuzzle
