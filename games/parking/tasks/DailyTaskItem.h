#pragma once
#include "common/tasks/TaskRecords.h"
#include "games/parking/toolkit/ParkingScreen.h"

namespace Proj_Tavik {

/// The task sets, by their ids.
enum class TaskTP : int { dailyTask = 1, weeklyTask = 2 };

constexpr int FirstTier = 0;  // of what another task costs

namespace UI::MainMenu {

/// A task of the day or the week: it is claimed, or another one is taken for a video.
class DailyTaskItem : public ParkingItem {
public:
    using Task = CommonGameModule::Shared<CommonGameModule::Activity::Task::TaskItemData>;

    void InitializeComponent() override;
    /// Before the first `SetData`.
    void SetVideoBtnID(TaskTP page);
    void SetData(const Task& task);

protected:
    // --- what the two layouts have each in its own way ---
    virtual std::string Points(int64_t points) const { return ToText(points); }
    virtual const char* StarIcon(TaskTP page) const {
        return page == TaskTP::dailyTask ? "yelm_dailyStar" : "yelm_WeeklyStar";
    }

private:
    void ShowData();
    void RefreshBtnState();
    /// A task can be exchanged a few times in each period: no video is offered that would bring nothing.
    bool CanBeExchanged() const;
    void OnClickClaim();

    TaskTP taskTp = TaskTP::dailyTask;
    Task data;
    Outlet<Image> Img_Task{this, "Img_Task"};
    Outlet<Text> Txt_TaskName{this, "Txt_TaskName"};
    Outlet<Slider> Img_Progress{this, "Img_Progress"};
    Outlet<Text> Txt_progress{this, "Txt_progress"};
    Outlet<Text> Txt_StarNum{this, "Txt_StarNum"};
    Outlet<Image> Img_Star{this, "Img_Star"};
    Outlet<Button> Btn_Claim{this, "Btn_Claim"};
    Outlet<SceneObject> Btn_Finished{this, "Btn_Finished"};
    Outlet<SceneObject> BtnRefresh{this, "BtnRefresh"};
    Outlet<UIVideoBtn> Btn_WatchToGetNew{this, "Btn_WatchToGetNew"};
};

/// As the game shows it.
class DailyTaskNewItem : public DailyTaskItem {
    std::string Points(int64_t points) const override { return "+" + ToText(points); }
    const char* StarIcon(TaskTP page) const override {
        return page == TaskTP::dailyTask ? "yelm_mzrw_icon026" : "yelm_mzrw_icon027";
    }
};

}  // namespace UI::MainMenu
}  // namespace Proj_Tavik
