#include "games/watersort/screens/popups/RegisterPopups.h"

#include "engine/base/ClassRegistry.h"
#include "games/watersort/screens/popups/SettingUI.h"
#include "games/watersort/screens/popups/TipUI.h"

namespace DrombPuzzle {

void RegisterPopupClasses(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    registry.Add<SettingUI>();
    registry.Add<TipUI>();
}

}  // namespace DrombPuzzle
