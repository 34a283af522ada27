#include "framework/data/AddClasses.h"
#include "games/parking/days/SignInUI.h"

namespace Proj_Tavik {

void RegisterDays(ClassRegistry& registry) {
    GameFramework::AddAll<UI::MainMenu::SignInUI, UI::MainMenu::SignInItem>(registry);
}

}  // namespace Proj_Tavik
