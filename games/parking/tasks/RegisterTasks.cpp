#include "framework/data/AddClasses.h"
#include "games/parking/start/RegisterGame.h"
#include "games/parking/tasks/DailyTaskRewardUI.h"
#include "games/parking/tasks/DailyTaskUI.h"
#include "games/parking/tasks/SignInUI.h"
#include "games/parking/tasks/TaskItem.h"

namespace Proj_Tavik {

void RegisterTasks(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<SignInUI, SignInItem, TaskItem>(registry);
    GameFramework::AddAll<DailyTaskNewUI, DailyTaskNewItem, DailyBoxNewItem, DailyTaskRewardNewUI>(registry);
    GameFramework::AddAll<DailyTaskUI, DailyTaskItem, DailyBoxItem, DailyTaskRewardUI>(registry);
}

}  // namespace Proj_Tavik
