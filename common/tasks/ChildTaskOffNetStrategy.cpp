/*
 * Runs one task set while it is active: clock messages lead to a reset or to the removal of
 * expired tasks, statistic messages move the progress of conditions, and calls from the set's
 * activity claim rewards or redraw tasks. Tasks are held twice, in data->tasks for their order and
 * in activity.taskDic for lookup, so AddTask and Remove change both. Begin registers the listeners
 * and Stop takes them off, while a redraw registers the condition keys anew. Results go out as
 * messages through TellTasks and TellExt.
 */
#include "common/tasks/ChildTaskOffNetStrategy.h"

#include "common/items/FreshId.h"
#include "common/items/GlobalItemManager.h"
#include "common/statistics/GameStatistics.h"
#include "common/tasks/TaskDraws.h"
#include "common/tasks/TaskMsg.h"
#include "common/tasks/TaskTiers.h"
#include "framework/tools/CLog.h"
#include "sdk/managers/ReportManager.h"

using namespace ZephSDK::NewReport::JsonProperties;

namespace CommonGameModule::Activity::Task {

namespace {

using Strategy = ChildTaskOffNetStrategy;

int64_t Now() { return GameStatisticsExpansion::GameValue(StatisticId::Now); }

// Turns table rows of [id, count] into rewards. A row with fewer than two numbers, or with a count
// of zero or less, is left out: [7, 3] gives three of 7 and [7, 0] gives nothing.
Rewards RewardsOf(const std::vector<ListArrayLong>& rows) {
    Rewards rewards;
    for (const auto& row : rows)
        if (row.datas.size() >= 2 && row.datas[1] > 0)
            rewards.emplace_back(static_cast<int>(row.datas[0]), row.datas[1]);
    return rewards;
}

// Clamps because a plain cast would wrap: 3000000000 becomes 2147483647. OnLivenessPointAdd relies
// on the same limit for the points it stores.
int ForReport(int64_t number) { return static_cast<int>(std::clamp<int64_t>(number, INT32_MIN, INT32_MAX)); }

/// A report of that class about the set, with what `fill` adds.
template <class Record, class F>
void Report(const ActivityBase& activity, void (ZephSDK::ReportManager::*send)(const std::shared_ptr<Record>&),
            F&& fill) {
    auto& reports = ZephSDK::ReportManager::Instance();
    const auto record = reports.GetNewReportJsonData<Record>(true, false);
    if (activity.config())
        record->activity_name = activity.config()->activityName.GetValue(GameFramework::ELangType::ZH_CN);
    fill(*record);
    (reports.*send)(record);
}
using Reports = ZephSDK::ReportManager;

constexpr const char* liveness = "活跃度";

}  // namespace

// --- life ---

void Strategy::Begin() {
    // The key holds the set's id, so that points are told apart by set. It is kept in a field
    // because Stop has to remove the listener under the same key.
    livenessKey = TaskMsg::LivenessPointAdd + ToText(data->activityID);
    CommonMsgDispatcher::AddEventListener(livenessKey, Bind<&Strategy::OnLivenessPointAdd>(this));
    CommonMsgDispatcher::AddEventListener(GameStatisticsExpansion::MessageKey(StatisticId::Now),
                                          Bind<&Strategy::OnClockTick>(this));
    Sort();
    // A reset that is due happens here, before the last step; ListenToConditions then skips the
    // keys that the redraw has already registered.
    OnClockTick();
    ListenToConditions();
}

void Strategy::Stop() {
    // The listeners are bound to this object, so they must be gone before it is; the destructor
    // calls Stop for that. A second call finds messKeyList empty.
    StopListening();
    CommonMsgDispatcher::RemoveEventListener(GameStatisticsExpansion::MessageKey(StatisticId::Now),
                                             Bind<&Strategy::OnClockTick>(this));
    CommonMsgDispatcher::RemoveEventListener(livenessKey, Bind<&Strategy::OnLivenessPointAdd>(this));
}

void Strategy::Save() {
    // Group puts new groups into activity.groupDic only, so the record's list is rebuilt from
    // there; otherwise a group made since loading would be missing from it.
    data->ext->groupDatas.clear();
    for (const auto& [id, group] : activity.groupDic) data->ext->groupDatas.emplace_back(group);
}

// --- schedule ---

RefreshSchedule Strategy::Schedule() const {
    static const std::vector<int> none;
    // Without the table of tasks the old ones stay until it is there again.
    const ActivityConfigMgr& tables = ActivityConfigMgr::I();
    const auto* row = tables.taskDic.Empty() ? nullptr : tables.taskActivityDic.Find(data->activityID);
    const auto timing = row ? static_cast<StoreRefreshTiming>(row->refreshPeriod) : StoreRefreshTiming::None;
    const bool isKnown = timing >= StoreRefreshTiming::Fixed && timing <= StoreRefreshTiming::DayOfWeek;
    return {isKnown ? timing : StoreRefreshTiming::None, row ? row->refreshParams : none};
}

void Strategy::OnClockTick() {
    const RefreshSchedule schedule = Schedule();
    // The exchange runs only for an unsound schedule, so the error is logged once for this object
    // and not on each tick.
    if (!schedule.Sound() && !std::exchange(unsoundLogged, true)) CLog::Error("刷新参数为空", data->activityID);
    const int64_t now = Now();
    if (schedule.Due(data->ext->nextRefreshTimeStamp, now)) ResetPeriod();
    RemoveExpired();
    CommonMsgDispatcher::SendMessage(TaskMsg::ResetTimeRefresh,
                                     {data->activityID, data->ext->nextRefreshTimeStamp - now});
}

void Strategy::OnReset() {
    // The next time is set before ResetPeriod, whose RollTasks sends the record through TellExt.
    // Without a usable timing the old stamp stays, but the tasks are still drawn anew.
    if (const RefreshSchedule schedule = Schedule(); schedule.timing != StoreRefreshTiming::None && schedule.Sound())
        data->ext->nextRefreshTimeStamp = schedule.After(Now());
    ResetPeriod();
}

void Strategy::ResetPeriod() {
    data->ext->videoTimes = data->ext->freeRefreshNum = data->ext->TRefreshTimes = 0;
    data->ResetExtraRefreshTimes();
    RollTasks(true);
}

void Strategy::RemoveExpired() {
    const int64_t now = Now();
    for (const TaskPtr& task : TaskList(data->tasks)) {
        // Zero means that the task doesn't expire. A stamp equal to now is still valid; the task
        // goes at a tick with a later time.
        if (task->expireTimeStamp == 0 || task->expireTimeStamp >= now) continue;
        Remove(task);
        TellTasks();
    }
}

// --- draws ---

void Strategy::RollTasks(bool full) {
    // Walks a list of its own, since Remove erases from data->tasks and Stays may claim a task,
    // which sorts them. With full, Stays isn't called, so no task is claimed here.
    for (const TaskPtr& task : TaskList(data->tasks))
        if (full || !Stays(task)) Remove(task);

    if (const auto* groups = ActivityConfigMgr::I().groupsByActivity.Find(data->activityID)) {
        const size_t kept = data->tasks.size();
        for (size_t i = 0; i + kept < groups->size(); ++i)
            if (RandomHelper::Random(0, 10000) <= (*groups)[i]->taskGroupRandom) DrawFrom(*(*groups)[i]);
    }
    if (full || (data->Config() && data->Config()->extraRefreshOffOn == 1)) SettleLiveness();
    Sort();
    StopListening();
    ListenToConditions();
    TellExt();
    TellTasks();
}

/// Through a refresh for a price. A finished task is claimed for the player where the table wants it.
bool Strategy::Stays(const TaskPtr& task) {
    const auto* row = task->Config();
    if (!row) return false;
    // State 1 is a claimed task, as ClaimTask sets it, and autoRefreshComplete decides whether it
    // survives. An unfinished task goes in any case.
    if (task->state == 1) return row->autoRefreshComplete != 0;
    if (!task->CanComplete()) return false;
    if (row->autoRefresh != 0) return true;
    if (row->autoGet == 0) ClaimTask(task->uid);
    return false;
}

void Strategy::DrawFrom(const PubTaskGroupConfig& group) {
    const auto drawn = DrawTasks(group.taskGroupId, group.taskGroupCount, *data);
    if (!drawn) return CLog::Error(Format("{0}任务集生效次数大于任务集配置内的任务数量", data->activityID));
    for (const PubTaskConfig* row : *drawn) {
        Group(group.Id, true);
        AddTask(*row, group.Id);
    }
}

void Strategy::AddTask(const PubTaskConfig& row, int groupId) {
    const auto task = std::make_shared<TaskItemData>();
    task->uid = FreshId([&](int uid) { return activity.taskDic.Has(uid); });
    task->id = row.id;
    task->groupID = groupId;
    task->activityID = data->activityID;
    // The product is made in 64 bits so that a large Expire can't overflow an int. 30 gives a
    // stamp 1800000 past now, and 0 gives the 0 that RemoveExpired skips.
    task->expireTimeStamp = row.Expire != 0 ? Now() + row.Expire * int64_t{60000} : 0;
    task->receiveState = row.receiveMode == 1 ? 0 : 1;
    task->ResetConditions();
    activity.taskDic.Put(task->uid, task);
    data->tasks.emplace_back(task);
}

void Strategy::ReplaceTask(const TaskPtr& task) {
    // The claim comes before Remove because ClaimTask looks the task up in activity.taskDic.
    // Remove comes before the draw, so the set no longer holds the old task when DrawInPlaceOf
    // looks through it.
    if (task->CanComplete()) ClaimTask(task->uid);
    Remove(task);
    if (const PubTaskConfig* other = task->Config() ? DrawInPlaceOf(*task->Config(), *data) : nullptr)
        AddTask(*other, task->groupID);
    StopListening();
    ListenToConditions();
}

void Strategy::Remove(const TaskPtr& task) {
    // The argument must not refer to an element of data->tasks itself: erase shifts the elements,
    // and the uid is read afterwards. Callers pass a pointer held elsewhere.
    std::erase(data->tasks, task);
    activity.taskDic.Remove(task->uid);
}

std::shared_ptr<GroupData> Strategy::Group(int groupId, bool reset) {
    auto& group = activity.groupDic[groupId];
    const bool isNew = !group;
    if (isNew) {
        group = std::make_shared<GroupData>();
        group->groupID = groupId;
    }
    if (isNew || reset) {
        group->freeRefreshTimes = 0;
        group->ResetExtraRefreshTimes();
    }
    return group;
}

/// What was reached and not claimed is paid before the points begin anew.
void Strategy::SettleLiveness() {
    // ClaimLiveness compares with livenessValue, so the points may be zeroed only after the loop.
    // Items whose points weren't reached are refused there.
    for (const LivenessItemData& item : data->ext->GetLivenessItems()) ClaimLiveness(item.id);
    data->ext->livenessAward = data->ext->livenessValue = data->ext->videoTimes = 0;
}

// --- for a price ---

void Strategy::RefreshAllTasks(int tier) {
    const auto* row = data->Config();
    const bool mayRefresh =
        row && tier >= 0 && data->CanExtraRefresh(tier) && TierHasUses(*row, tier, data->ext->extraRefreshNumList);
    if (!mayRefresh) return;
    const bool costsItems = TierKind(*row, tier) == ExtraRefreshTiers::Items;
    const Rewards price = costsItems ? data->ExtraConsume() : Rewards();
    if (!PlayerHas(price)) return;
    // The counters change before RollTasks, since its TellExt sends the record that holds them.
    CountUse(data->ext->extraRefreshNumList, tier);
    ++data->ext->TRefreshTimes;
    if (costsItems)
        GlobalItemManager::Instance().ExpendReward(price);
    else
        data->ext->videoTimes = 0;
    RollTasks(false);
    Report<activity_reset>(activity, &Reports::NewReport_activity_reset, [&](activity_reset& record) {
        record.activity_param2 = "非免费";
        record.activity_param3 = ToText(data->ext->TRefreshTimes);
    });
}

void Strategy::RefreshSingleTask(int64_t uid, int tier) {
    const TaskPtr task = activity.GetTask(uid);
    const auto* row = task ? task->GroupConfig() : nullptr;
    if (!row || tier < 0) return;
    const bool costsItems = TierKind(*row, tier) == ExtraRefreshTiers::Items;
    const Rewards price = costsItems ? task->ExtraConsume() : Rewards();
    const auto group = Group(task->groupID, false);
    if (!TierHasUses(*row, tier, group->extraRefreshTimes) || !PlayerHas(price)) return;
    CountUse(group->extraRefreshTimes, tier);
    ReplaceTask(task);
    group->videoTimes = 0;
    ++group->TRfreshTimes;
    if (costsItems) GlobalItemManager::Instance().ExpendReward(price);
    Sort();
    TellTasks();
    // The pointer still holds the task that was replaced, so the report gives its id and progress
    // and not those of the new one.
    Report<activity_reset>(activity, &Reports::NewReport_activity_reset, [&](activity_reset& record) {
        record.activity_param1 = ToText(task->id);
        record.activity_param2 = "非免费";
        record.activity_param3 = ToText(group->TRfreshTimes);
        record.activity_step_old = ForReport(task->progress);
    });
}

void Strategy::CountAllRefreshVideo() {
    ++data->ext->videoTimes;
    TellExt();
}

void Strategy::CountSingleRefreshVideo(int64_t uid) {
    const TaskPtr task = activity.GetTask(uid);
    if (!task) return;
    ++Group(task->groupID, false)->videoTimes;
    CommonMsgDispatcher::SendMessage(TaskMsg::RefreshSingleTask, {task->groupID});
}

// --- claims ---

void Strategy::ClaimTask(int64_t uid) {
    const TaskPtr task = activity.GetTask(uid);
    if (!task || !task->CanComplete()) return;
    const Rewards taken = RewardsOf(task->Config()->expandItems);
    if (!PlayerHas(taken)) return;
    // Marked as claimed before anything is paid, so that whatever reacts to the payout already
    // finds state 1.
    task->state = 1;
    GlobalItemManager& items = GlobalItemManager::Instance();
    items.AddRewardsByItemSelf(RewardsOf(task->Config()->rewards));
    if (!taken.empty()) items.ExpendReward(taken);
    Sort();
    TellTasks();
    Report<activity_reward>(activity, &Reports::NewReport_activity_reward, [&](activity_reward& record) {
        record.activity_param1 = ToText(task->id);
        record.activity_step_old = ForReport(task->progress);
    });
    const auto isOpen = [](const auto& each) { return each->state == 0; };
    if (std::none_of(data->tasks.begin(), data->tasks.end(), isOpen))
        Report<activity_complete>(activity, &Reports::NewReport_activity_complete, [](activity_complete&) {});
}

void Strategy::ClaimLiveness(int id) {
    const auto* row = ActivityConfigMgr::I().GetLivenessConfig(id);
    const auto items = data->ext->GetLivenessItems();
    const auto item = std::find_if(items.begin(), items.end(), [id](const auto& each) { return each.id == id; });
    if (!row || item == items.end() || item->state != 0 || item->livenessValue <= 0 ||
        data->ext->livenessValue < item->livenessValue)
        return;
    // The bit is the item's position in the list and not its id, so a changed order would give
    // kept bits another meaning. The third item adds 4, which turns 1 into 5. Positions 0 to 30
    // are allowed, as a shift by 31 would reach the sign bit of an int.
    if (item - items.begin() >= 31) return CLog::Error("A task set has more rewards for points than can be kept", id);
    data->ext->livenessAward |= 1 << (item - items.begin());
    GlobalItemManager::Instance().AddRewardsByItemSelf(RewardsOf(row->rewards));
    Report<activity_reward>(activity, &Reports::NewReport_activity_reward, [&](activity_reward& record) {
        record.activity_param1 = liveness;
        record.activity_step_old = id;
    });
    TellExt();
}

// --- progress ---

void Strategy::ListenToConditions() {
    for (const auto& task : data->tasks)
        for (const Condition& condition : task->conditions) {
            const std::string& key = GameStatisticsExpansion::MessageKey(condition.key);
            if (std::find(messKeyList.begin(), messKeyList.end(), key) != messKeyList.end()) continue;
            messKeyList.push_back(key);
            CommonMsgDispatcher::AddEventListener(key, Bind<&Strategy::OnStatisticChanged>(this));
        }
}

void Strategy::StopListening() {
    for (const std::string& key : std::exchange(messKeyList, {}))
        CommonMsgDispatcher::RemoveEventListener(key, Bind<&Strategy::OnStatisticChanged>(this));
}

/// [change, key], or [change, sub-item, key]
void Strategy::OnStatisticChanged(const Args& args) {
    if (args.Count() < 2 || !activity.IsLaunched()) return;
    // The key comes last in both forms: [5, 12] is a change of 5 for key 12 without a sub-item,
    // and [5, 3, 12] is the same for sub-item 3.
    const int key = args[args.Count() - 1].As<int>();
    const std::vector<int> arg = args.Count() == 3 ? std::vector{args[1].As<int>()} : std::vector<int>();
    bool counted = false;
    // Count is still called after an earlier hit, so a change moves further matching tasks too and
    // not just the first.
    for (const TaskPtr& task : TaskList(data->tasks))
        if (task->Config() && task->receiveState != 0) counted |= Count(*task, key, arg, args[0].As<int64_t>());
    if (!counted) return;
    Sort();
    TellTasks();
}

bool Strategy::Count(TaskItemData& task, int key, const std::vector<int>& arg, int64_t change) {
    const auto& daily = StatisticId::ofTheDay;
    if (change < 0 && std::find(std::begin(daily), std::end(daily), key) != std::end(daily)) return false;
    bool counted = false;
    for (size_t i = 0; i < task.conditions.size(); ++i) {
        Condition& condition = task.conditions[i];
        if (condition.key != key || condition.arg != arg) continue;
        int64_t value = 0;
        // On overflow the value stops at the upper limit, or at 0 for a negative change. The
        // maximum taken below also keeps 3 with a change of -5 at 0.
        if (__builtin_add_overflow(condition.value, change, &value))
            value = change > 0 ? std::numeric_limits<int64_t>::max() : 0;
        const int64_t before = std::exchange(condition.value, std::max<int64_t>(0, value));
        counted = true;
        CLog::LogByColor(1, 0.92156863f, 0.015686275f, 1, "进度变化", "id", task.id, "进度", condition.value);
        // Only steps that begin below the target are reported: with a target of 10, going from 9
        // to 12 is, and from 12 to 13 isn't, though the value still grows.
        if (condition.value == before || before >= task.Target(i)) continue;
        Report<activity_success>(activity, &Reports::NewReport_activity_success, [&](activity_success& record) {
            record.activity_param1 = ToText(task.id);
            auto& from = i == 1   ? record.activity_step_old2
                         : i == 2 ? record.activity_step_old3
                                  : record.activity_step_old;
            auto& to = i == 1   ? record.activity_step_new2
                       : i == 2 ? record.activity_step_new3
                                : record.activity_step_new;
            from = ForReport(before);
            to = ForReport(condition.value);
        });
    }
    return counted;
}

void Strategy::OnLivenessPointAdd(const Args& args) {
    if (args.Empty()) return;
    const int before = data->ext->livenessValue;
    data->ext->livenessValue = ForReport(int64_t{before} + args[0].As<int>());
    Report<activity_success>(activity, &Reports::NewReport_activity_success, [&](activity_success& record) {
        record.activity_param1 = liveness;
        record.activity_step_old = before;
        record.activity_step_new = data->ext->livenessValue;
    });
    TellExt();
}

// --- telling screens ---

void Strategy::Sort() { std::stable_sort(data->tasks.begin(), data->tasks.end(), TaskItemData::Before); }
void Strategy::TellTasks() {
    CommonMsgDispatcher::SendMessage(TaskMsg::RefreshTaskList, {data->activityID, data->tasks});
}
void Strategy::TellExt() { CommonMsgDispatcher::SendMessage(TaskMsg::ExtRefresh, {data->activityID, data->ext}); }

}  // namespace CommonGameModule::Activity::Task
