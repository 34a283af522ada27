#include "framework/data/AddClasses.h"
#include "games/parking/start/RegisterGame.h"
#include "games/parking/tasks/DailyTaskNewUI.h"
#include "games/parking/tasks/DailyTaskRewardNewUI.h"
#include "games/parking/tasks/SignInUI.h"

namespace Proj_Tavik {

void RegisterTasks(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<SignInUI, SignInItem, DailyTaskNewUI, DailyTaskNewItem, DailyBoxNewItem,
                          DailyTaskRewardNewUI>(registry);
}

}  // namespace Proj_Tavik
