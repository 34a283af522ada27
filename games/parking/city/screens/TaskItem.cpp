#include "games/parking/city/screens/TaskItem.h"

#include "common/statistics/GameStatistics.h"
#include "framework/core/settings/SDKExtension.h"
#include "framework/data/lang/LangModule.h"
#include "games/parking/player/PlayerRecords.h"
#include "games/parking/player/Reports.h"

namespace Proj_Tavik::UI::MainMenu {

namespace {

int* Before(int slot) {
    GameTaskGroup& group = Tasks().gameTaskGroup;
    int* const shown[] = {&group.beforeProgress1, &group.beforeProgress2, &group.beforeProgress3};
    return shown[std::clamp(slot, 0, 2)];
}

/// Pays for the task in that slot; one that stands there no more was paid before.
void Finish(int slot, int taskId, bool startsTimer) {
    const GameTaskConfig* row = Tables().dicGameTask.Find(taskId);
    const auto& tasks = Tasks().gameTaskGroup.gameTasks;
    if (!row || size_t(slot) >= tasks.size() || tasks[size_t(slot)].taskID != taskId) return;
    User().AddGold(row->reward);
    User().OnSave();
    Tasks().FinishTask(taskId, startsTimer);
    CommonGameModule::GameStatisticsExpansion::AddEventCount(Stat::TownTaskGold, row->reward);
    ReportMediator::ReportGoldItemAdd(row->reward, Format("completeTask{0}", slot), false);
    ReportMediator::ReportActivityReward("gameTask", ToText(taskId));
    MsgDispatcher::SendMessage(Msg::RefreshTaskRp);
}

}  // namespace

void TaskItem::InitializeComponent() {
    BaseItem::InitializeComponent();
    const auto finish = [](std::pair<int, int> task) { Finish(task.first, task.second, false); };
    BindVideoReward(btn_ad_finish_task.Get(), this, {[this] { return std::pair(idx, gameTask.taskID); }, finish},
                    [this] { ShowFinished(); });
    BindVideoReward(btn_ad_skip_timer.Get(), this,
                    {[this] { return gameTask.taskID; }, [](int task) { Tasks().ResetTaskTimer(task); }},
                    [this] { OnShow(); });
    OnShow();
}

void TaskItem::OnShow() {
    config = Tables().dicGameTask.Find(gameTask.taskID);
    if (!config || !gameObject) return;
    if (state) state->SetState("normal");
    const float target = float(std::max(1, config->target));
    SetText(task_reward, Format("+{0}", config->reward));
    UIExtension::SetSprite(taskImg.Get(), config->icon, "GameSceneNew");
    SetText(taskName, LangText(config->name_key));
    const float before = float(std::exchange(*Before(idx), gameTask.taskProgress)) / target,
                now = float(gameTask.taskProgress) / target;
    if (task_progress) {
        task_progress->SetValueSilently(before);
        Tween::Run([this, before, now](float part) { task_progress->SetValueSilently(Lerp(before, now, part)); },
                   std::max(0.f, 1 - before))
            .SetUnscaled()
            .Under(this);
    }
    SetText(task_txt, Format("{0}/{1}", gameTask.taskProgress, config->target));
    const bool done = gameTask.taskProgress >= config->target;
    Show(btn_ad_finish_task, !done && HasVideos());
    ShowState(done);
}

bool TaskItem::HasVideos() { return SDKExtension::IsOpen(SDKOpenFunction::AdsVideo); }

/// Once its bar is full.
void TaskItem::ShowState(bool done) {
    if (done) Claim(task_progress ? std::max(0.f, 1 - task_progress->value) : 0);
}

bool TaskItem::IsCurrent() const {
    const auto& tasks = Tasks().gameTaskGroup.gameTasks;
    return !resets && size_t(idx) < tasks.size() && tasks[size_t(idx)].taskID == gameTask.taskID;
}

void TaskItem::Claim(float delay) {
    if (!config || !IsCurrent() || gameTask.taskProgress < config->target) return;
    Finish(idx, gameTask.taskID, true);
    ShowPaid();
    scope.Start(ResetData(delay));
}

void TaskItem::ShowPaid() { Show(btn_ad_finish_task, false); }

Routine TaskItem::ResetData(float delay) {
    resets = true;
    constexpr float Fade = 0.5f;
    co_await RealSeconds(delay);
    FadeTo(gameObject.Get(), 0, Fade).SetUnscaled();
    co_await RealSeconds(Fade);
    resets = false;
    const auto& tasks = Tasks().gameTaskGroup.gameTasks;
    if (size_t(idx) < tasks.size()) gameTask = tasks[size_t(idx)];
    FadeTo(gameObject.Get(), 1, Fade).SetUnscaled();
    OnShow();
}

void TaskItem::ShowFinished() {
    if (!config || resets) return;
    ShowPaid();
    SetText(task_txt, Format("{0}/{0}", config->target));
    const float now = task_progress ? task_progress->value : 1;
    if (task_progress)
        Tween::Run([this, now](float part) { task_progress->SetValueSilently(Lerp(now, 1.f, part)); }, 1 - now)
            .SetUnscaled()
            .Under(this);
    scope.Start(ResetData(1 - now));
}

void TaskItem::Dispose() {
    scope.End();
    BaseItem::Dispose();
}

}  // namespace Proj_Tavik::UI::MainMenu
