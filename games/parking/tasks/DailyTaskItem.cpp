#include "games/parking/tasks/DailyTaskItem.h"

#include "common/statistics/GameStatistics.h"
#include "common/tasks/TaskActivity.h"
#include "common/tasks/TaskTiers.h"
#include "framework/data/lang/LangModule.h"
#include "framework/tools/CLog.h"
#include "games/parking/data/GameTypes.h"
#include "games/parking/street/StreetSound.h"
#include "shell/widgets/LetRest.h"

namespace Proj_Tavik::UI::MainMenu {

using namespace CommonGameModule;
using Activity::Task::Condition, Activity::Task::RewardBtnState, Activity::Task::TaskActivity,
    Activity::Task::TierHasUses;

namespace {

constexpr int DailyVideo = 1005, WeeklyVideo = 1032;

/// What a task counts, as a picture; those of the town's tasks.
const char* Picture(const Condition& counted) {
    switch (counted.key) {
        case StatisticId::ItemsGained: return "task_1";
        case Stat::CarOut: return "task_2";
        case StatisticId::LevelsToday: return "task_4";
        case Stat::CarOutBySize: return counted.arg == std::vector{1} ? "task_2" : "task_5";  // small or big ones
        case Stat::ChallengeWon: return "task_6";
        case Stat::WonWithoutHit: return "task_8";
        default: return "task_7";
    }
}

}  // namespace

void DailyTaskItem::InitializeComponent() {
    ParkingItem::InitializeComponent();
    OnTap(Btn_Claim, [this] { OnClickClaim(); });
    // By its row: the day may end during the video, and the next one bring the same task again.
    const auto exchange = [](std::pair<TaskTP, int> unwanted) {
        auto* set = TaskActivity::Set(int(unwanted.first));
        if (!set || !set->taskData) return;
        for (const auto& task : set->taskData->tasks)
            if (task->id == unwanted.second) return set->ExtraRefreshTask(task->uid, FirstTier);
    };
    OnVideo(Btn_WatchToGetNew, {[this] { return std::pair(taskTp, data->id); }, exchange},
            [] { MsgDispatcher::SendMessage(Msg::OnClickDailyTaskBG); });
}

void DailyTaskItem::SetVideoBtnID(TaskTP page) {
    taskTp = page;
    Show(BtnRefresh, false);
    if (Btn_WatchToGetNew) Btn_WatchToGetNew->ResetVideoBtnData(page == TaskTP::dailyTask ? DailyVideo : WeeklyVideo);
}

void DailyTaskItem::SetData(const Task& task) {
    data = task;
    ShowData();
}

void DailyTaskItem::ShowData() {
    CLog::LogByColor(1, 0, 0, 1,
                     Format("ShowData:{0} Id:{1} 是否已领取:{2} 按钮状态：{3}", data->GetDes(), data->id, data->state,
                            EnumName(data->BtnState())));
    SetText(Txt_TaskName, data->GetDes());
    const PubTaskConfig* row = data->Config();
    const bool pays = row && !row->rewards.empty() && row->rewards.front().datas.size() > 1;
    SetText(Txt_StarNum, Points(pays ? row->rewards.front().datas[1] : 0));
    UIExtension::SetSprite(Img_Star.Get(), StarIcon(taskTp), "DailyTaskUI");
    UIExtension::SetSprite(Img_Task.Get(), Picture(data->conditions.empty() ? Condition() : data->conditions.front()),
                           "GameSceneNew");

    const int64_t target = std::max<int64_t>(data->Target(), 1), value = std::min(data->Progress(), target);
    if (Img_Progress) Img_Progress->SetValueSilently(float(value) / float(target));
    SetText(Txt_progress, data->state == 1 ? LangText("TAVIK.DailyTaskUI.Finish") : Format("{0}/{1}", value, target));
    RefreshBtnState();
}

void DailyTaskItem::RefreshBtnState() {
    const RewardBtnState state = data->BtnState();
    const bool claims = state == RewardBtnState::Get, done = state == RewardBtnState::HaveGet;
    if (Btn_Claim && Btn_Claim.Object()->Active() && !claims) LetRest(BtnRefresh.Get());
    Show(Btn_Claim, claims);
    Show(Btn_Finished, done);
    const bool offersOther = !claims && !done && CanBeExchanged();
    Show(BtnRefresh, offersOther);
    if (offersOther && Btn_WatchToGetNew) Btn_WatchToGetNew->VideoBtnShow(true);
}

bool DailyTaskItem::CanBeExchanged() const {
    const auto* set = TaskActivity::Set(int(taskTp));
    const auto group = set ? set->GetGroup(data->groupID) : nullptr;
    const auto* row = data->GroupConfig();
    return group && row && TierHasUses(*row, FirstTier, group->extraRefreshTimes);
}

/// The set pays, and tells the window how the tasks stand now.
void DailyTaskItem::OnClickClaim() {
    CLog::LogByColor(0, 1, 0, 1, Format("任务完成:{0}", data->uid));
    MsgDispatcher::SendMessage(Msg::OnClickDailyTaskBG);
    auto* set = TaskActivity::Set(int(taskTp));
    if (!set || !data->CanComplete()) return;
    if (taskTp == TaskTP::dailyTask) GameStatisticsExpansion::AddEventCount(Stat::DailyTaskTaken, 1);
    StreetSound::Play(StreetSound::Claimed);
    set->TaskComplete(data->uid);
}

}  // namespace Proj_Tavik::UI::MainMenu
