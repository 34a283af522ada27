#pragma once
#include "engine/canvas/Groups.h"
#include "framework/ui/BaseItem.h"
#include "games/parking/data/SaveRecords.h"
#include "games/parking/screens/toolkit/ParkingScreen.h"
#include "shell/widgets/StateComponent.h"

namespace Proj_Tavik {
struct GameTaskConfig;
}

namespace Proj_Tavik::UI::MainUI {

/// One of the three small tasks. A finished one is paid on a tap and makes room for the next.
class TaskItem : public GameFramework::BaseItem {
public:
    void SetData(int slot, const GameTask& task) { idx = slot, gameTask = task; }
    void InitializeComponent() override;
    void Dispose() override;

private:
    void OnShow();
    void Claim();
    void ShowGold();
    void ShowFinished();
    /// The old task fades out, and that which stands in its slot now comes.
    Routine ResetData(float delay);
    /// Whether its slot still holds the task that is shown: else it has been paid.
    bool IsCurrent() const;

    int idx = 0;
    GameTask gameTask;
    const GameTaskConfig* config = nullptr;
    bool resets = false;

    Outlet<Image> taskImg{this, "taskImg"};
    Outlet<Text> taskName{this, "taskName"};
    Outlet<Slider> task_progress{this, "task_progress"};
    Outlet<Text> task_txt{this, "task_txt"};
    Outlet<Text> task_reward{this, "task_reward"};
    Outlet<Text> task_reward01{this, "task_reward01"};
    Outlet<Text> task_reward02{this, "task_reward02"};
    Outlet<StateComponent> state{this, "state"};
    Outlet<GameFramework::UIVideoBtn> btn_ad_finish_task{this, "btn_ad_finish_task"};
    Outlet<GameFramework::UIVideoBtn> btn_ad_skip_timer{this, "btn_ad_skip_timer"};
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
