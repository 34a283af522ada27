#pragma once
#include "engine/canvas/Groups.h"
#include "games/parking/data/SaveRecords.h"
#include "games/parking/toolkit/ParkingScreen.h"
#include "shell/widgets/StateComponent.h"

namespace Proj_Tavik {

struct GameTaskConfig;

namespace UI::MainMenu {

/// One of the three small tasks. A finished one pays by itself and makes room for the next.
class TaskItem : public BaseItem {
public:
    void SetData(int slot, const GameTask& task) { idx = slot, gameTask = task; }
    void InitializeComponent() override;
    void Dispose() override;

protected:
    // --- what a row may have in its own way ---
    virtual void ShowState(bool done);
    virtual void ShowPaid();

    /// Pays what is done; the next task comes after a delay.
    void Claim(float delay);
    static bool HasVideos();
    const GameTaskConfig* config = nullptr;

private:
    void OnShow();
    void ShowFinished();
    /// The old task fades out, and that which stands in its slot now comes.
    Routine ResetData(float delay);
    /// Whether its slot still holds the task that is shown: else it has been paid.
    bool IsCurrent() const;

    int idx = 0;
    GameTask gameTask;
    bool resets = false;

    Outlet<Image> taskImg{this, "taskImg"};
    Outlet<Text> taskName{this, "taskName"};
    Outlet<Slider> task_progress{this, "task_progress"};
    Outlet<Text> task_txt{this, "task_txt"};
    Outlet<Text> task_reward{this, "task_reward"};
    Outlet<StateComponent> state{this, "state"};
    Outlet<UIVideoBtn> btn_ad_finish_task{this, "btn_ad_finish_task"};
    Outlet<UIVideoBtn> btn_ad_skip_timer{this, "btn_ad_skip_timer"};
};

}  // namespace UI::MainMenu
}  // namespace Proj_Tavik
