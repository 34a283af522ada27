#include "games/parking/tasks/DailyTaskUI.h"

#include "common/statistics/GameStatistics.h"
#include "common/tasks/TaskActivity.h"
#include "common/tasks/TaskMsg.h"
#include "common/tasks/TaskTiers.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/flow/LevelControl.h"
#include "games/parking/player/Reports.h"
#include "games/parking/seasons/ActControl.h"
#include "games/parking/toolkit/TimeLeft.h"
#include "games/parking/toolkit/widgets/SliderFill.h"

using namespace CommonGameModule;
using Activity::Task::TaskActivity, Activity::Task::ChildTaskActivity, Activity::Task::TierHasUses;

namespace Proj_Tavik::UI::MainMenu {

namespace {

constexpr int TasksOfGame = 1300001;

std::string ChineseName(int activity) {
    const PubActivityConfig* row = ActivityConfigMgr::I().GetActivityConfig(activity);
    return row ? row->activityName.GetValue(ELangType::ZH_CN) : std::string();
}

}  // namespace

ChildTaskActivity* DailyTaskBase::SetOf(TaskTP page) {
    auto* set = TaskActivity::Set(int(page));
    return set && set->taskData ? set : nullptr;
}

bool DailyTaskBase::AnyToClaim(TaskTP page) {
    const auto* set = SetOf(page);
    return set && std::any_of(set->taskData->tasks.begin(), set->taskData->tasks.end(),
                              [](const auto& task) { return task->CanComplete(); });
}

// --- opening ---

void DailyTaskBase::InitializeComponent() {
    LevelCover::InitializeComponent();
    ListenShared(TaskMsg::ResetTimeRefresh, Bind<&DailyTaskBase::RefreshTime>(this));
    ListenShared(TaskMsg::RefreshTaskList, Bind<&DailyTaskBase::RefreshTaskList>(this));
    ListenShared(TaskMsg::ExtRefresh, Bind<&DailyTaskBase::RefreshLiveness>(this));
    Listen(Msg::UserGoldChange, Bind<&DailyTaskBase::ShowGold>(this));
    Listen(Msg::OnClickDailyTaskBG, Bind<&DailyTaskBase::HideBoxRewards>(this));
    Listen(Msg::CompleteAllTask, Bind<&DailyTaskBase::GM_CompleteAllTask>(this));
    Listen(Msg::RefreshAllTask, [this] {
        if (auto* set = Current()) set->ExtraRefreshAll(FirstTier);
    });
}

void DailyTaskBase::OpenLater() {
    LevelCover::OpenLater();
    MsgDispatcher::SendMessage(Msg::SetBtnState, {false});
    ShowGold();
    OnTap(Btn_Close, [this] { OnClickClose(); });
    const auto drawAnew = [](TaskTP page) {
        if (auto* set = SetOf(page)) set->ExtraRefreshAllAD(), set->ExtraRefreshAll(FirstTier);
    };
    OnVideo(
        Btn_GetNew, {[this] { return taskTP; }, drawAnew}, [this] { HideBoxRewards(); }, true);
    AddClick(btn_DailyTask, &DailyTaskBase::OnClickTab, TaskTP::dailyTask);
    AddClick(btn_WeeklyTask, &DailyTaskBase::OnClickTab, TaskTP::weeklyTask);
    for (const Outlet<Button>* around : {&Bg, &bg, &TaskContent}) AddClick(*around, &DailyTaskBase::HideBoxRewards);
    for (SceneObject* box : RewardContent->Children()) boxItems.emplace_back(MakeBox(box));
    ShowPage(TaskTP::dailyTask);
    SetTaskRedPoint(TaskTP::dailyTask);
    SetTaskRedPoint(TaskTP::weeklyTask);

    MsgDispatcher::SendMessage(Msg::HideChallengeGuide);
    const LevelControl& levels = Levels();
    if (levels.CanShowTaskGuide() && levels.GetlevelID() >= Setting().UnLockTaskGuide)
        User().userData.isFinishTaskGuide = true;
}

// --- pages ---

void DailyTaskBase::OnClickTab(TaskTP page) {
    if (page == taskTP) return;
    AudioMediator::PlayClickAudio();
    HideBoxRewards();
    ShowPage(page);
}

void DailyTaskBase::ShowPage(TaskTP page) {
    ReportMediator::ReportTaskEnter(ChineseName(int(page)), ChineseName(TasksOfGame));
    taskTP = page;
    StatePage->SetState(page == TaskTP::dailyTask ? "DailyTask" : "WeeklyTask");
    RecycleTaskItems();
    CreateTaskItems();
    TaskList->StopMovement();
    TaskList->SetVerticalPart(1);
    RefreshTime();
    ShowBoxes();
    ShowLiveness();
    SetGetNewBtnState();
}

/// The rows come from a pool, some of them later.
void DailyTaskBase::CreateTaskItems() {
    const auto* set = Current();
    if (!set) return;
    for (; asked < int(set->taskData->tasks.size()); ++asked)
        ActControl::I().CreateTaskItem(asked, [this, self = Ref(this), page = pageNumber](int index, SceneObject* row) {
            if (!self || m_isDispose || page != pageNumber) return ActControl::I().RecyleTaskItem(row);
            AddTaskItem(index, row);
        });
}

void DailyTaskBase::AddTaskItem(int index, SceneObject* row) {
    row->SetParent(Content.Get(), Keep::Local);
    auto* item = MakeTask(row);
    taskItems.emplace_back(item);
    item->SetVideoBtnID(taskTP);
    const auto* set = Current();
    if (!set || index >= int(set->taskData->tasks.size())) return row->SetActive(false);
    const auto& task = set->taskData->tasks[size_t(index)];
    item->SetData(task);
    CLog::Log(Format("taskItem,actID:{0} taskID:{1} Des:{2} progress:{3}", task->activityID, task->id, task->GetDes(),
                     task->Progress()));
}

void DailyTaskBase::RecycleTaskItems() {
    ++pageNumber, asked = 0;
    for (const auto& item : std::exchange(taskItems, {})) {
        if (!item || !item->gameObject) continue;
        SceneObject* row = item->gameObject.Get();
        item->LetGo();
        ActControl::I().RecyleTaskItem(row);
    }
}

// --- boxes ---

void DailyTaskBase::ShowBoxes() {
    const auto* set = Current();
    const auto rewards =
        set ? set->taskData->ext->GetLivenessItems() : decltype(set->taskData->ext->GetLivenessItems())();
    for (size_t i = 0; i < boxItems.size(); ++i) {
        Show(boxItems[i]->gameObject.Get(), i < rewards.size());
        if (i < rewards.size()) boxItems[i]->SetData({int(i) + 1, taskTP, rewards[i]});
    }
}

void DailyTaskBase::HideBoxRewards() {
    for (const auto& box : boxItems) box->HideBoxRewrd();
}

void DailyTaskBase::ShowLiveness() {
    const auto* set = Current();
    if (!set) return;
    SetText(Txt_Liveness, ToText(set->taskData->ext->livenessValue));
    ShowProgress(set->taskData->ext->livenessValue, set->taskData->ext->GetLivenessItems());
}

void DailyTaskUI::ShowProgress(int points, const Boxes&) {
    const SettingConfig& setting = Setting();
    const int whole = Page() == TaskTP::dailyTask ? setting.daiilylivenessValue : setting.weeklylivenessValue;
    const float part = whole > 0 ? std::clamp(float(points) / float(whole), 0.f, 1.f) : 0;
    Img_Progress->SetValueSilently(part);
    if (auto* bar = Img_Progress.Object()->Get<SliderFill>()) bar->SetValue(part);
}

void DailyTaskNewUI::ShowProgress(int points, const Boxes& boxes) {
    const auto sliders = LivenessProgressGo->GetAllBelow<Slider>(true);
    int reached = 0;
    for (size_t i = 0; i < std::min(sliders.size(), boxes.size()); ++i) {
        const int next = boxes[i].livenessValue;
        sliders[i]->SetValueSilently(
            next > reached ? std::clamp(float(points - reached) / float(next - reached), 0.f, 1.f) : 1);
        reached = next;
    }
}

// --- what the task sets tell ---

void DailyTaskBase::RefreshTime() {
    const auto* set = Current();
    if (!set) return;
    const int64_t seconds = std::max<int64_t>(
        0, (set->taskData->ext->nextRefreshTimeStamp - GameStatisticsExpansion::GameValue(StatisticId::Now)) / 1000);
    if (taskTP == TaskTP::weeklyTask) return SetText(Txt_Time, TimeLeftText(seconds));
    const auto parts = Split(TimeHelper::ToHHMMSS(int(seconds)), ':');
    if (parts.size() == 3) SetText(Txt_Time, LangText("TAVIK.DailyTaskUI.RefreshTime", parts[0], parts[1], parts[2]));
}

void DailyTaskBase::RefreshTaskList(const Args& args) {
    const auto page = TaskTP(args[0].As<int>());
    CLog::LogByColor(0, 1, 0, 1, Format("正在刷新活动id为:{0}的列表--------------------------------", int(page)));
    SetTaskRedPoint(page);
    const auto* set = Current();
    if (page != taskTP || !set) return;
    const auto& tasks = set->taskData->tasks;
    for (size_t i = 0; i < taskItems.size(); ++i) {
        Show(taskItems[i]->gameObject.Get(), i < tasks.size());
        if (i < tasks.size()) taskItems[i]->SetData(tasks[i]);
    }
    CreateTaskItems();  // where there are more than before
    SetGetNewBtnState();
}

void DailyTaskBase::RefreshLiveness(const Args& args) {
    CLog::LogByColor(0, 1, 0, 1, Format("刷新活跃度,actID:{0}", args[0].As<int>()));
    if (args[0].As<int>() != int(taskTP)) return;
    ShowLiveness();
    ShowBoxes();
    SetGetNewBtnState();
}

void DailyTaskBase::SetTaskRedPoint(TaskTP page) { ShowRedPoint(page, AnyToClaim(page)); }

void DailyTaskBase::ShowGold() { SetText(Txt_Gold, ToText(User().GetGold())); }

// --- more tasks for a video, once all of the day are done; a few times a day ---

void DailyTaskBase::SetGetNewBtnState() {
    const auto* set = Current();
    const auto* row = set && taskTP == TaskTP::dailyTask ? set->taskData->Config() : nullptr;
    const auto taken = [](const auto& one) { return one.state != 0; };
    bool allDone = row && TierHasUses(*row, FirstTier, set->taskData->ext->extraRefreshNumList);
    if (allDone) {
        const auto& tasks = set->taskData->tasks;
        const auto rewards = set->taskData->ext->GetLivenessItems();
        allDone = std::all_of(tasks.begin(), tasks.end(), [&](const auto& task) { return taken(*task); }) &&
                  std::all_of(rewards.begin(), rewards.end(), taken);
    }
    Show(Btn_GetNew, allDone);
}

void DailyTaskBase::GM_CompleteAllTask() {
    constexpr int Plenty = 40000;
    const auto* set = Current();
    if (!set) return;
    const auto tasks = set->taskData->tasks;  // finished ones change their places
    for (const auto& task : tasks) {
        if (task->conditions.empty()) continue;
        const auto& condition = task->conditions.front();
        if (condition.arg.empty())
            GameStatisticsExpansion::AddEventCount(condition.key, Plenty);
        else
            GameStatisticsExpansion::AddEventCount(condition.key, condition.arg.front(), Plenty);
    }
}

// --- closing ---

void DailyTaskBase::Dispose() {
    MsgDispatcher::SendMessage(Msg::SetBtnState, {true});
    RecycleTaskItems();
    LevelCover::Dispose();
}

}  // namespace Proj_Tavik::UI::MainMenu
