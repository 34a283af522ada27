#pragma once
#include "common/activities/ActivityBase.h"
#include "common/messages/CommonMsgDispatcher.h"

namespace CommonGameModule {

/// What the four states of an activity share: each looks at the conditions for leaving it when it is entered, and again
/// whenever one of their statistics changes.
struct ActivityStateBase : GameFramework::Fsm::FsmState<ActivityBase> {
    using Owner = GameFramework::Fsm::IFsm<ActivityBase>;

    /// The record was loaded anew, and may name another state.
    static constexpr int SyncStateEvent = 1;
    /// Buttons or texts have come.
    static constexpr int RefreshViewEvent = 2;

    void OnInit(Owner* fsm) override { machine = fsm; }
    void OnEnter(Owner* fsm) override;
    void OnLeave(Owner* fsm, bool isShutdown) override;

protected:
    /// `ways`: the states that it can go to, the preferred one first.
    ActivityStateBase(ActivityState self, std::vector<ActivityState> ways) : self(self), ways(std::move(ways)) {}

    /// After the record was brought in line, before the conditions are looked at.
    virtual void Entering() {}
    /// When none of them was met.
    virtual void Staying() { Activity().RefreshView(); }
    virtual bool MayLeave() const { return true; }
    /// The record names another state.
    virtual void Sync(ActivityState wanted) = 0;

    ActivityBase& Activity() const { return *machine->Owner(); }
    ActivityItemData& Data() const { return *Activity().data; }
    bool Met(ActivityState state) const;
    /// By its conditions: with hook, stamps and report.
    void Move(ActivityState to);
    /// Only changes the state.
    void Go(ActivityState to);
    void Listen(int statistic, CommonMsgDispatcher::EventHandler handler);

    Ref<Owner> machine;

private:
    template <ActivityState To>
    void OnStatistic() {
        if (!hasLeft && MayLeave() && Met(To)) Move(To);
    }
    void ListenFor(ActivityState to);
    void OnSync();
    void OnRefreshView() { Activity().RefreshView(); }

    const ActivityState self;
    const std::vector<ActivityState> ways;
    bool hasLeft = true;
    std::vector<std::pair<int, CommonMsgDispatcher::EventHandler>> listeners;
};

struct ActivityCloseState final : ActivityStateBase {
    ActivityCloseState()
        : ActivityStateBase(ActivityState::Close, {ActivityState::Notice, ActivityState::Launch, ActivityState::Over}) {
    }
    void OnEnter(Owner* fsm) override;
    void Entering() override { Activity().RefreshView(); }
    void Staying() override;
    bool MayLeave() const override { return !Met(ActivityState::Close); }
    void Sync(ActivityState wanted) override;
};

struct ActivityNoticeState final : ActivityStateBase {
    ActivityNoticeState()
        : ActivityStateBase(ActivityState::Notice, {ActivityState::Launch, ActivityState::Over, ActivityState::Close}) {
    }
    void Staying() override;
    void Sync(ActivityState wanted) override;
    void OnSecond() { Activity().ShowCountdown(); }
};

struct ActivityLaunchState final : ActivityStateBase {
    ActivityLaunchState() : ActivityStateBase(ActivityState::Launch, {ActivityState::Over, ActivityState::Close}) {}
    void Sync(ActivityState wanted) override;
};

struct ActivityOverState final : ActivityStateBase {
    ActivityOverState() : ActivityStateBase(ActivityState::Over, {ActivityState::Close}) {}
    void Entering() override { Data().launchPop = true; }
    void Sync(ActivityState wanted) override;
};

}  // namespace CommonGameModule
