#pragma once
#include "games/parking/tasks/DailyBoxItem.h"
#include "games/parking/toolkit/LevelCover.h"
#include "shell/widgets/StateComponent.h"

namespace CommonGameModule::Activity::Task {
class ChildTaskActivity;
}

namespace Proj_Tavik::UI::MainMenu {

/// The tasks of the day and of the week, each on a page of its own, and the boxes that their points open. What is done
/// here the task sets do; the window follows what they tell.
class DailyTaskBase : public LevelCover {
public:
    void InitializeComponent() override;
    void OpenLater() override;
    void Dispose() override;

    /// Whether a task of that page is done and not yet paid.
    static bool AnyToClaim(TaskTP page);

protected:
    using Boxes = std::vector<CommonGameModule::Activity::Task::LivenessItemData>;
    TaskTP Page() const { return taskTP; }
    // --- what the two layouts have each in its own way ---
    virtual DailyTaskItem* MakeTask(SceneObject* row) = 0;
    virtual DailyBoxBase* MakeBox(SceneObject* box) = 0;
    virtual void ShowProgress(int points, const Boxes& boxes) = 0;
    virtual void ShowRedPoint(TaskTP page, bool shown) = 0;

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
    void ShowLiveness();
    void SetTaskRedPoint(TaskTP page);
    void SetGetNewBtnState();
    void ShowGold();

    void RefreshTime();
    void RefreshTaskList(const Args& args);
    void RefreshLiveness(const Args& args);
    void OnClickClose() { CloseSelf(); }
    void GM_CompleteAllTask();

    TaskTP taskTP = TaskTP::dailyTask;
    int pageNumber = 0;  // rows that arrive for an earlier page go back
    int asked = 0;       // rows for this page; some may still be on their way
    std::vector<Ref<DailyTaskItem>> taskItems;
    std::vector<Ref<DailyBoxBase>> boxItems;
    Outlet<Text> Txt_Gold{this, "Txt_Gold"};
    Outlet<Button> Btn_Close{this, "Btn_Close"};
    Outlet<Text> Txt_Time{this, "Txt_Time"};
    Outlet<Text> Txt_Liveness{this, "Txt_Liveness"};
    Outlet<SceneObject> RewardContent{this, "RewardContent"};
    Outlet<UIVideoBtn> Btn_GetNew{this, "Btn_GetNew"};
    Outlet<ScrollView> TaskList{this, "TaskList"};
    Outlet<SceneObject> Content{this, "Content"};
    Outlet<StateComponent> StatePage{this, "StatePage"};
    Outlet<Button> btn_DailyTask{this, "btn_DailyTask"};
    Outlet<Button> btn_WeeklyTask{this, "btn_WeeklyTask"};
    Outlet<Button> Bg{this, "Bg"};
    Outlet<Button> bg{this, "bg"};
    Outlet<Button> TaskContent{this, "TaskContent"};
};

/// The first layout: one bar for all boxes, and a red dot a tab.
class DailyTaskUI : public DailyTaskBase {
    DailyTaskItem* MakeTask(SceneObject* row) override { return BindItem<DailyTaskItem>(row); }
    DailyBoxBase* MakeBox(SceneObject* box) override { return BindItem<DailyBoxItem>(box); }
    void ShowProgress(int points, const Boxes& boxes) override;
    void ShowRedPoint(TaskTP page, bool shown) override {
        Show(page == TaskTP::dailyTask ? Daily_Rp : Weekly_Rp, shown);
    }
    Outlet<Slider> Img_Progress{this, "Img_Progress"};
    Outlet<SceneObject> Daily_Rp{this, "Daily_Rp"};
    Outlet<SceneObject> Weekly_Rp{this, "Weekly_Rp"};
};

/// As the game opens it: the bar has a part for the way to each box.
class DailyTaskNewUI : public DailyTaskBase {
    DailyTaskItem* MakeTask(SceneObject* row) override { return BindItem<DailyTaskNewItem>(row); }
    DailyBoxBase* MakeBox(SceneObject* box) override { return BindItem<DailyBoxNewItem>(box); }
    void ShowProgress(int points, const Boxes& boxes) override;
    void ShowRedPoint(TaskTP page, bool shown) override {
        const bool daily = page == TaskTP::dailyTask;
        Show(daily ? DailySel_Rp : WeeklySel_Rp, shown);
        Show(daily ? DailyDeSel_Rp : WeeklyDeSel_Rp, shown);
    }
    Outlet<SceneObject> LivenessProgressGo{this, "LivenessProgressGo"};
    Outlet<SceneObject> DailySel_Rp{this, "DailySel_Rp"};
    Outlet<SceneObject> DailyDeSel_Rp{this, "DailyDeSel_Rp"};
    Outlet<SceneObject> WeeklySel_Rp{this, "WeeklySel_Rp"};
    Outlet<SceneObject> WeeklyDeSel_Rp{this, "WeeklyDeSel_Rp"};
};

}  // namespace Proj_Tavik::UI::MainMenu
