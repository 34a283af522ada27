/*
 * Builds the activities of the running game from the registered classes and the table, steps them
 * each frame and keeps their records. Once Init has the table, OnConfigLoaded builds the registry
 * and lets the manager read the saved record, which comes back through OnDataLoaded and starts the
 * activities. The entries of itemDataMap are the very objects that the manager saves, so a change
 * made through them is written once SetDirty has been called. Tick does that writing, after the
 * activities' own steps. Clear undoes a start, and Init calls it first.
 */
#include "common/activities/ActivityControl.h"

#include "common/activities/ActivityConfigMgr.h"
#include "common/activities/ActivityManager.h"
#include "common/activities/ActivityRegister.h"
#include "common/items/GlobalItemManager.h"
#include "common/messages/ActivityMsg.h"
#include "common/messages/CommonMsgDispatcher.h"
#include "common/statistics/GameStatistics.h"
#include "common/timers/TimeToRefreshControl.h"
#include "framework/core/GameFrameEntry.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/UpdateManager.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"
#include "sdk/managers/ReportManager.h"

using namespace GameFramework;

namespace CommonGameModule {

ActivityControl& ActivityControl::I() {
    if (!instance) instance = New<ActivityControl>();
    return *instance;
}

// --- start and end ---

void ActivityControl::Init() {
    // Drops what an earlier start left, so listeners and handles aren't added twice. Custom
    // activities and pending bindings survive it, which is why they may be given before Init; a
    // RegisterCommonManagerDel set before Init does not.
    Clear();
    // Goes through the static instance instead of capturing this, so the hook yields null once
    // Dispose has run.
    GlobalItemManager::Instance().GetCommonItem = [](const GameItemConfig& row) {
        return instance ? instance->ProduceActivityItem(row) : nullptr;
    };
    GameFrameEntry::disposableActions.Add(Bind<&ActivityControl::Dispose>(this));
    if (!manager) manager = DataManagerPool::AddModel(New<ActivityManager>(), true);
    ActivityConfigMgr::I().ReadConfig([this] { OnConfigLoaded(); });
}

void ActivityControl::OnConfigLoaded() {
    MsgDispatcher::AddEventListener(GlobalEventType::OpenUI, Bind<&ActivityControl::OnOpenUI>(this));
    MsgDispatcher::AddEventListener(GlobalEventType::CloseUI, Bind<&ActivityControl::OnCloseUI>(this));
    updateHandle = UpdateManager::AddHandle(Bind<&ActivityControl::Tick>(this));
    // Must precede InitStrategy: the record may reach OnDataLoaded within that call, and
    // OnDataLoaded looks for the activities in activityMap.
    BuildRegistry();
    itemDataMap.Clear();
    manager->InitStrategy();
}

void ActivityControl::BuildRegistry() {
    // Four passes, in an order that matters: fathers with a class, plain ActivityBase objects for
    // the other parentless rows, children, which need their fathers in activityMap, and last the
    // custom ones, which replace what is there. A row with parents but no registered class gets no
    // activity, unless a custom one is given.
    const auto registered = RegisteredActivities();
    const auto& rows = ActivityConfigMgr::I().activityDic;
    const auto make = [](int id, const ClassInfo& info) {
        auto* activity = dynamic_cast<ActivityBase*>(info.create());
        if (activity) activity->activityId = id;
        return activity;
    };
    for (const auto& [id, info] : registered) {
        const auto* row = rows.Find(id);
        if (!row) CLog::Warning("配置中不包含活动id", id);
        if (!row || !row->parentActivityID.empty()) continue;
        if (ActivityBase* father = make(id, *info)) activityMap.Put(id, father);
    }
    for (const auto& [id, row] : rows) {
        if (!row.parentActivityID.empty() || activityMap.Has(id)) continue;
        activityMap.Put(id, New<ActivityBase>())->activityId = id;
    }
    for (const auto& [id, info] : registered) {
        const auto* row = rows.Find(id);
        if (!row || row->parentActivityID.empty()) continue;
        ActivityBase* child = make(id, *info);
        if (!child) continue;
        // One object serves all its parents: a row with parents 10 and 20 is made once and added
        // to both. It is found by its id even if neither exists.
        AddChild(id, child);
        for (const int parent : row->parentActivityID)
            if (const auto* father = activityMap.Find(parent)) (*father)->AddChild(child);
    }
    // The exchange empties the list, so a custom activity counts for one start and must be
    // registered again before the next.
    for (const auto& [id, custom] : std::exchange(customActivityMap, {})) {
        if (const auto* replaced = activityMap.Find(id)) (*replaced)->DisposeActivity();
        activityMap.Put(id, custom);
    }
}

void ActivityControl::OnDataLoaded() {
    // The two flags make these steps happen once although the record can be loaded again.
    // isInitStrategy belongs to the manager and outlasts Clear, while needRefreshHandle is set
    // again there because Clear removes the handle.
    if (!std::exchange(manager->isInitStrategy, true)) InitCommonManagers();
    if (std::exchange(needRefreshHandle, false))
        TimeToRefreshControl::I().AddRefreshHandle(0, manager->activityData->lastRefreshTimeStamp,
                                                   Bind<&ActivityControl::OnDailyRefresh>(this), {}, 86400);
    const auto records = manager->activityData->datas;
    for (const auto& record : records) itemDataMap.Put(record->id, record);
    for (const auto& record : records)
        if (const auto* activity = activityMap.Find(record->id); activity && *activity)
            Guarded("start of an activity", [&] { (*activity)->Init(record->id); });
    SortEntryButtons();
}

void ActivityControl::InitCommonManagers() {
    if (RegisterCommonManagerDel) return RegisterCommonManagerDel();
    for (Object* made : MakeRegistered(dataManagerMark)) {
        auto* module = dynamic_cast<CommonModuleManagerBase*>(made);
        if (!module || !ActivityConfigMgr::I().activityDic.Has(static_cast<int>(module->activityID()))) {
            Destroy(made);
            continue;
        }
        DataManagerPool::AddModel(module, true);
        Guarded("start of " + module->DataKey(), [&] { module->InitStrategy(); });
    }
}

void ActivityControl::Clear() {
    for (const auto* map : {&activityMap, &childActivityMap})
        for (const int id : map->Keys())
            if (const auto activity = map->At(id)) activity->DisposeActivity();
    itemDataMap.Clear();
    activityMap.Clear();
    childActivityMap.Clear();
    RegisterCommonManagerDel = nullptr;
    MsgDispatcher::RemoveEventListener(GlobalEventType::OpenUI, Bind<&ActivityControl::OnOpenUI>(this));
    MsgDispatcher::RemoveEventListener(GlobalEventType::CloseUI, Bind<&ActivityControl::OnCloseUI>(this));
    UpdateManager::RemoveHandleById(std::exchange(updateHandle, -1));
    needRefreshHandle = true;
    if (auto* timers = TimeToRefreshControl::TryGet())
        timers->RemoveRefreshHandle(0, Bind<&ActivityControl::OnDailyRefresh>(this));
    ActivityConfigMgr::I().Dispose();
    GameFrameEntry::disposableActions.Remove(Bind<&ActivityControl::Dispose>(this));
}

void ActivityControl::Dispose() {
    Clear();
    // The instance is null before the object goes, so TryGet and the item hook find nothing while
    // it is being destroyed.
    DestroyNow(std::exchange(instance, nullptr));
}

// --- lookups ---

ActivityBase* ActivityControl::Find(int id) const {
    for (const auto* map : {&activityMap, &childActivityMap})
        if (const auto* found = map->Find(id)) return found->Get();
    return nullptr;
}

ActivityBase* ActivityControl::FindLogged(ActivityID id) const {
    ActivityBase* found = Find(static_cast<int>(id));
    if (!found) CLog::Error("活动映射中不包含id：" + ToText(id));
    return found;
}

std::shared_ptr<ActivityItemData> ActivityControl::GetItemData(int id) const {
    const auto* record = itemDataMap.Find(id);
    return record ? *record : nullptr;
}

void ActivityControl::SetDirty(bool dirty) {
    if (manager) manager->isDirty = dirty;
}
bool ActivityControl::IsDirty() const { return manager && manager->isDirty; }

void ActivityControl::AddCustom(int id, ActivityBase* activity) {
    activity->activityId = id;
    // The first registration of an id wins; a second one is logged and destroyed, so its pointer
    // mustn't be kept.
    if (customActivityMap.Add(id, activity)) return;
    CLog::Error("重复注册活动ID:", id);
    Destroy(activity);
}

void ActivityControl::AddChild(int id, ActivityBase* activity) {
    activity->activityId = id;
    childActivityMap.Put(id, activity);
}

ItemPtr ActivityControl::ProduceActivityItem(const GameItemConfig& row) const {
    const auto ask = [&](ActivityBase& activity) { return activity.CreateItemFactory(row.id)->Produce(); };
    // Asks each father and then its children, in map order, and takes the first item made. Null
    // means that no activity knows the item.
    for (const auto& [id, father] : activityMap) {
        if (!father) continue;
        if (ItemPtr item = ask(*father)) return item;
        for (const auto& child : father->childActivities)
            if (ItemPtr item = child ? ask(*child) : nullptr) return item;
    }
    return nullptr;
}

// --- each frame, minute and day ---

void ActivityControl::Tick() {
    for (const int id : activityMap.Keys())
        if (const auto* activity = activityMap.Find(id); activity && *activity)
            Guarded("step of an activity", [&] { (*activity)->UpdateTree(); });
    TryAutoPopNotice();
    minuteTimer += Clock::I().unscaledDelta;
    if (minuteTimer >= 60) {
        // Carries the rest over, so the minutes don't drift: 60.25 leaves 0.25.
        minuteTimer -= 60;
        UpdateMinuteStatistics();
    }
    if (!IsDirty()) return;
    manager->OnSave();
    SetDirty(false);
}

void ActivityControl::UpdateMinuteStatistics() {
    using Expansion = GameStatisticsExpansion;
    const int64_t now = Expansion::GameValue(StatisticId::Now);
    for (const int id : itemDataMap.Keys()) {
        const auto data = itemDataMap.At(id);
        // Times are in milliseconds, and the division drops the started minute: noticed 150000 ago
        // gives 2.
        if (data->state == ActivityState::Notice && data->WarmTimeStamp != 0)
            Expansion::SetEventCount(StatisticId::MinutesSinceNotice, id, (now - data->WarmTimeStamp) / 60000);
        const auto* row = ActivityConfigMgr::I().activityDic.Find(id);
        // A countdown needs the time as the sole launch condition; with it, entry 0 below is the
        // launch time. 90000 ms ahead gives 1.
        if (!row || row->launchType != std::vector{StatisticId::Now}) continue;
        if (data->state == ActivityState::Close || data->state == ActivityState::Notice)
            Expansion::SetEventCount(StatisticId::MinutesUntilLaunch, id,
                                     (data->ConditionsFor(*row, ActivityState::Launch)[0].value - now) / 60000);
    }
}

void ActivityControl::OnDailyRefresh(int64_t time) {
    if (!manager || !manager->activityData) return;
    manager->activityData->lastRefreshTimeStamp = time;
    SetDirty();
    const int64_t now = GameStatisticsExpansion::GameValue(StatisticId::Now);
    // Counts full spans of 24 hours, not calendar days: at a refresh 36 hours after the launch the
    // value is 1. A stamp of 0 means not launched and is passed over.
    for (const int id : itemDataMap.Keys())
        if (const int64_t launched = itemDataMap.At(id)->LaunchTimeStamp; launched != 0)
            GameStatisticsExpansion::SetEventCount(StatisticId::DaysSinceLaunch, id, (now - launched) / 86400000);
}

// --- coming into a state ---

void ActivityControl::Enter(ActivityState state, ActivityBase& activity) {
    // The hook runs first, then the stamps are set, then the message goes out, so the hook still
    // sees the old stamps and listeners see the new ones. Over sends no message, and Close and
    // None do nothing. The activity must have its row and its data; data->state isn't written
    // here.
    const int id = activity.activityId;
    const PubActivityConfig& row = *activity.config();
    const int64_t now = GameStatisticsExpansion::GameValue(StatisticId::Now);
    auto& reports = ZephSDK::ReportManager::Instance();
    const auto report = [&](auto record) {
        record->activity_name = row.activityName.GetValue(ELangType::ZH_CN);
        record->activity_father_name = row.GetParentReportStr();
        return record;
    };
    // At most one of the two stamps is set at a time. Notice leaves the minute counts to
    // UpdateMinuteStatistics; Launch and Over set them to 0, since it doesn't write them in those
    // states.
    const auto stamp = [&](int64_t noticed, int64_t launched) {
        activity.data->WarmTimeStamp = noticed;
        activity.data->LaunchTimeStamp = launched;
        if (state == ActivityState::Notice) return;
        GameStatisticsExpansion::SetEventCount(StatisticId::MinutesSinceNotice, id, 0);
        GameStatisticsExpansion::SetEventCount(StatisticId::MinutesUntilLaunch, id, 0);
    };
    using namespace ZephSDK::NewReport::JsonProperties;
    if (state == ActivityState::Notice) {
        activity.OnWarmUp();
        stamp(now, 0);
        CommonMsgDispatcher::SendMessage(ActivityMsg::Notice, {id});
        reports.NewReport_activity_warmup(report(reports.GetNewReportJsonData<activity_warmup>(true, false)));
    } else if (state == ActivityState::Launch) {
        activity.OnLaunch();
        stamp(0, now);
        CommonMsgDispatcher::SendMessage(ActivityMsg::Launch, {id});
        reports.NewReport_activity_unlock(report(reports.GetNewReportJsonData<activity_unlock>(true, false)));
    } else if (state == ActivityState::Over) {
        activity.OnOver();
        stamp(0, 0);
        reports.NewReport_activity_complete(report(reports.GetNewReportJsonData<activity_complete>(true, false)));
    }
}

}  // namespace CommonGameModule
