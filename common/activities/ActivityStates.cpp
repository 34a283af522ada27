#include "common/activities/ActivityStates.h"

#include "common/activities/ActivityConditions.h"
#include "common/activities/ActivityControl.h"
#include "common/messages/ActivityMsg.h"
#include "common/statistics/GameStatistics.h"

namespace CommonGameModule {

// --- what all share ---

void ActivityStateBase::OnEnter(Owner*) {
    ActivityBase& activity = Activity();
    ActivityItemData& data = Data();
    if (data.uniqueId != activity.config()->uniqueId) {
        data.uniqueId = activity.config()->uniqueId;
        data.LaunchTimeStamp = 0;
        activity.OnReset();
    }
    data.state = self;
    ActivityControl::I().SetDirty();
    SubscribeEvent(SyncStateEvent, Bind<&ActivityStateBase::OnSync>(this));
    SubscribeEvent(RefreshViewEvent, Bind<&ActivityStateBase::OnRefreshView>(this));
    hasLeft = false;
    for (const ActivityState to : ways) ListenFor(to);

    Entering();
    if (MayLeave())
        for (const ActivityState to : ways)
            if (Met(to)) return Move(to);
    Staying();
}

void ActivityStateBase::OnLeave(Owner*, bool) {
    hasLeft = true;
    UnsubscribeEvent(SyncStateEvent, Bind<&ActivityStateBase::OnSync>(this));
    UnsubscribeEvent(RefreshViewEvent, Bind<&ActivityStateBase::OnRefreshView>(this));
    for (const auto& [statistic, handler] : std::exchange(listeners, {}))
        CommonMsgDispatcher::RemoveEventListener(GameStatisticsExpansion::MessageKey(statistic), handler);
}

bool ActivityStateBase::Met(ActivityState state) const { return ConditionsMet(*Activity().config(), Data(), state); }

void ActivityStateBase::ListenFor(ActivityState to) {
    const auto handler = [&]() -> CommonMsgDispatcher::EventHandler {
        switch (to) {
            case ActivityState::Notice: return Bind<&ActivityStateBase::OnStatistic<ActivityState::Notice>>(this);
            case ActivityState::Launch: return Bind<&ActivityStateBase::OnStatistic<ActivityState::Launch>>(this);
            case ActivityState::Over: return Bind<&ActivityStateBase::OnStatistic<ActivityState::Over>>(this);
            default: return Bind<&ActivityStateBase::OnStatistic<ActivityState::Close>>(this);
        }
    }();
    std::set<int> heard;  // one look a change is enough
    for (const Condition& condition : Data().ConditionsFor(*Activity().config(), to))
        if (heard.insert(condition.key).second) Listen(condition.key, handler);
}

void ActivityStateBase::Listen(int statistic, CommonMsgDispatcher::EventHandler handler) {
    CommonMsgDispatcher::AddEventListener(GameStatisticsExpansion::MessageKey(statistic), handler);
    listeners.emplace_back(statistic, std::move(handler));
}

void ActivityStateBase::Move(ActivityState to) {
    // The hook changes statistics, too; nobody else may leave the state meanwhile.
    hasLeft = true;
    const bool begins = self == ActivityState::Over && to == ActivityState::Close;
    Guarded("hook of an activity", [&] { begins ? Activity().OnReset() : ActivityControl::I().Enter(to, Activity()); });
    Go(to);
}

void ActivityStateBase::Go(ActivityState to) {
    switch (to) {
        case ActivityState::Notice: return ChangeState<ActivityNoticeState>(machine.Get());
        case ActivityState::Launch: return ChangeState<ActivityLaunchState>(machine.Get());
        case ActivityState::Over: return ChangeState<ActivityOverState>(machine.Get());
        default: return ChangeState<ActivityCloseState>(machine.Get());
    }
}

void ActivityStateBase::OnSync() {
    if (Data().state != self) Sync(Data().state);
}

// --- closed ---

void ActivityCloseState::OnEnter(Owner* fsm) {
    const Ref<ActivityBase> activity = &Activity();
    ActivityStateBase::OnEnter(fsm);
    if (activity) CommonMsgDispatcher::SendMessage(ActivityMsg::Close, {activity->activityId});
}

void ActivityCloseState::Staying() { Data().noticePop = Data().launchPop = false; }

void ActivityCloseState::Sync(ActivityState wanted) {
    if (wanted != ActivityState::Launch && wanted != ActivityState::Notice) return;
    Go(wanted);
    (wanted == ActivityState::Launch ? Data().launchPop : Data().noticePop) = false;
}

// --- announced ---

void ActivityNoticeState::Staying() {
    ActivityStateBase::Staying();
    Listen(StatisticId::Now, Bind<&ActivityNoticeState::OnSecond>(this));
    if (Data().WarmTimeStamp == 0) Data().WarmTimeStamp = GameStatisticsExpansion::GameValue(StatisticId::Now);
}

void ActivityNoticeState::Sync(ActivityState wanted) {
    if (wanted == ActivityState::Launch) {
        Data().launchPop = false;
        Go(wanted);
    } else if (wanted == ActivityState::Close) {
        Data().noticePop = true;
        Go(wanted);
    }
}

// --- open ---

void ActivityLaunchState::Sync(ActivityState wanted) {
    if (wanted != ActivityState::Over && wanted != ActivityState::Close) return;
    Data().launchPop = Data().noticePop = true;
    Go(wanted);
}

// --- ended ---

void ActivityOverState::Sync(ActivityState wanted) {
    if (wanted != ActivityState::Close) return;
    Activity().OnReset();
    Go(wanted);
}

}  // namespace CommonGameModule
