#pragma once
#include "games/parking/city/screens/TaskItem.h"

namespace Proj_Tavik::UI::MainUI {

/// In the town a finished task is paid on a tap.
class TaskItem : public MainMenu::TaskItem {
public:
    void InitializeComponent() override;

private:
    void ShowState(bool done) override;
    void ShowPaid() override;

    Outlet<Text> task_reward01{this, "task_reward01"};
    Outlet<Text> task_reward02{this, "task_reward02"};
    Outlet<Button> btn_finish_task{this, "btn_finish_task "};
    Outlet<Image> btn_noFinish_task{this, "btn_noFinish_task"};
};

/// The town's tasks.
class TaskUI : public ParkingScreen {
public:
    void InitializeComponent() override;

private:
    void AddGoldTween(const Args& args);

    Outlet<Button> btnClose{this, "btnClose"};
    Outlet<Text> textGoldCount{this, "textGoldCount"};
    Outlet<Image> goldIcon{this, "goldIcon"};
    Outlet<SceneObject> first{this, "TaskItem"};
    Outlet<SceneObject> second{this, "TaskItem_02"};
    Outlet<SceneObject> third{this, "TaskItem_03"};
};

}  // namespace Proj_Tavik::UI::MainUI
