#include "framework/data/AddClasses.h"
#include "games/parking/tasks/DailyTaskRewardUI.h"
#include "games/parking/tasks/DailyTaskUI.h"

namespace Proj_Tavik {

void RegisterTasks(ClassRegistry& registry) {
    using namespace UI::MainMenu;
    GameFramework::AddAll<DailyTaskNewUI, DailyTaskNewItem, DailyBoxNewItem, DailyTaskRewardNewUI>(registry);
    GameFramework::AddAll<DailyTaskUI, DailyTaskItem, DailyBoxItem, DailyTaskRewardUI>(registry);
}

}  // namespace Proj_Tavik
