#pragma once
#include "games/parking/screens/toolkit/LevelCover.h"
#include "games/parking/tasks/DailyBoxNewItem.h"
#include "shell/widgets/StateComponent.h"

namespace CommonGameModule::Activity::Task {
class ChildTaskActivity;
}

namespace Proj_Tavik::UI::MainMenu {

/// The tasks of the day and of the week, each on a page of its own, and the boxes that their points open. What is done
/// here the task sets do; the window follows what they tell.
class DailyTaskNewUI : public LevelCover {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void Dispose() override;

private:
    using TaskSet = CommonGameModule::Activity::Task::ChildTaskActivity;
    static TaskSet* SetOf(TaskTP page);
    TaskSet* Current() const { return SetOf(taskTP); }

    void ShowPage(TaskTP page);
    void OnClickTab(TaskTP page);
    void CreateTaskItems();
    void AddTaskItem(int index, SceneObject* row);
    void RecycleTaskItems();
    void ShowBoxes();
    void HideBoxRewards();
    void ShowLivenessSliders();
    void SetTaskRedPoint(TaskTP page);
    void SetGetNewBtnState();
    void ShowGold();

    void RefreshTime();
    void RefreshTaskList(const Args& args);
    void RefreshLiveness(const Args& args);
    void OnClickClose();
    void GM_CompleteAllTask();

    TaskTP taskTP = TaskTP::dailyTask;
    int pageNumber = 0;  // rows that arrive for an earlier page go back
    int asked = 0;       // rows for this page; some may still be on their way
    std::vector<Ref<DailyTaskNewItem>> taskItems;
    std::vector<Ref<DailyBoxNewItem>> boxItems;
    Outlet<Text> Txt_Gold{this, "Txt_Gold"};
    Outlet<Button> Btn_Close{this, "Btn_Close"};
    Outlet<Text> Txt_Time{this, "Txt_Time"};
    Outlet<Text> Txt_Liveness{this, "Txt_Liveness"};
    Outlet<SceneObject> RewardContent{this, "RewardContent"};
    Outlet<SceneObject> LivenessProgressGo{this, "LivenessProgressGo"};
    Outlet<UIVideoBtn> Btn_GetNew{this, "Btn_GetNew"};
    Outlet<ScrollView> TaskList{this, "TaskList"};
    Outlet<SceneObject> Content{this, "Content"};
    Outlet<StateComponent> StatePage{this, "StatePage"};
    Outlet<Button> btn_DailyTask{this, "btn_DailyTask"};
    Outlet<Button> btn_WeeklyTask{this, "btn_WeeklyTask"};
    Outlet<Button> Bg{this, "Bg"};
    Outlet<Button> bg{this, "bg"};
    Outlet<Button> TaskContent{this, "TaskContent"};
    Outlet<SceneObject> DailySel_Rp{this, "DailySel_Rp"};
    Outlet<SceneObject> DailyDeSel_Rp{this, "DailyDeSel_Rp"};
    Outlet<SceneObject> WeeklySel_Rp{this, "WeeklySel_Rp"};
    Outlet<SceneObject> WeeklyDeSel_Rp{this, "WeeklyDeSel_Rp"};
};

}  // namespace Proj_Tavik::UI::MainMenu
