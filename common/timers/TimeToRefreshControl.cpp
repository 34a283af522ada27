#include "common/timers/TimeToRefreshControl.h"

#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/tools/CLog.h"
#include "framework/tools/Utils.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;

namespace CommonGameModule {

/// Handlers that share their last time and their interval.
struct TimeToRefreshControl::RefreshEntry {
    int64_t interval = 0;  // milliseconds
    DateTime lastRefreshTime;
    Event<int64_t> refreshDelegate, CDDelegate;

    struct Filed {
        RefreshArgs args;  // none for the plain ones
        Event<int64_t, const Args&> refresh, countdown;
    };
    std::vector<std::shared_ptr<Filed>> filed;  // the plain ones first

    bool Empty() const { return refreshDelegate.Count() == 0 && CDDelegate.Count() == 0 && filed.empty(); }
    Filed& FiledUnder(const RefreshArgs& args) {
        for (const auto& each : filed)
            if (each->args == args) return *each;
        return **filed.insert(args ? filed.end() : filed.begin(), std::make_shared<Filed>(Filed{args, {}, {}}));
    }
};

struct TimeToRefreshControl::HourGroup {
    using Entries = std::vector<std::shared_ptr<RefreshEntry>>;

    int hour = 0;
    Entries refreshDatas;

    static std::vector<std::shared_ptr<HourGroup>>& All() {
        static auto& groups = *new std::vector<std::shared_ptr<HourGroup>>;
        return groups;
    }
    static HourGroup* Find(int hour) {
        for (const auto& group : All())
            if (group->hour == hour) return group.get();
        return nullptr;
    }
    static RefreshEntry& Entry(int hour, int64_t lastRefresh, int seconds) {
        HourGroup* group = Find(hour);
        if (!group) group = All().emplace_back(std::make_shared<HourGroup>(HourGroup{hour, {}})).get();
        const DateTime last = TimeHelper::ToDateTime(lastRefresh);
        const int64_t interval = seconds * int64_t{1000};
        for (const auto& entry : group->refreshDatas)
            if (entry->lastRefreshTime == last && entry->interval == interval) return *entry;
        RefreshEntry entry;
        entry.interval = interval;
        entry.lastRefreshTime = last;
        return *group->refreshDatas.emplace_back(std::make_shared<RefreshEntry>(std::move(entry)));
    }
    /// In every entry of the hour, as the stamp of an entry moves on; entries that nobody needs any more go.
    template <class F>
    static void Remove(int hour, F&& removeFrom) {
        HourGroup* group = Find(hour);
        if (!group) return;
        for (const auto& entry : group->refreshDatas) removeFrom(*entry);
        std::erase_if(group->refreshDatas, [](const auto& entry) { return entry->Empty(); });
    }
};

TimeToRefreshControl& TimeToRefreshControl::I() {
    if (!instance) {
        instance = Helper::FindOrCreate<TimeToRefreshControl>();
        MsgDispatcher::AddEventListener(GlobalEventType::ExitGame,
                                        Bind<&TimeToRefreshControl::OnExitGame>(instance.Get()));
    }
    return *instance;
}

void TimeToRefreshControl::Clear() { HourGroup::All().clear(); }

/// Leaving a game takes all listeners away, so the next game's control listens anew.
void TimeToRefreshControl::OnExitGame() {
    MsgDispatcher::RemoveEventListener(GlobalEventType::ExitGame, Bind<&TimeToRefreshControl::OnExitGame>(this));
    Clear();
    instance = nullptr;
}

void TimeToRefreshControl::OnDestroyed() { Clear(); }

// --- registrations ---

void TimeToRefreshControl::AddRefreshHandle(int hour, int64_t lastRefresh, RefreshDelegate refresh,
                                            RefreshDelegate countdown, int seconds) {
    RefreshEntry& entry = HourGroup::Entry(hour, lastRefresh, seconds);
    entry.refreshDelegate.Add(std::move(refresh));
    entry.CDDelegate.Add(std::move(countdown));
}

void TimeToRefreshControl::RemoveRefreshHandle(int hour, const RefreshDelegate& refresh,
                                               const RefreshDelegate& countdown) {
    HourGroup::Remove(hour, [&](RefreshEntry& entry) {
        entry.refreshDelegate.Remove(refresh);
        entry.CDDelegate.Remove(countdown);
    });
}

void TimeToRefreshControl::AddRefreshHandleV2(int hour, int64_t lastRefresh, RefreshDelegateV2 refresh,
                                              RefreshDelegateV2 countdown, int seconds, RefreshArgs args) {
    auto& filed = HourGroup::Entry(hour, lastRefresh, seconds).FiledUnder(args);
    filed.refresh.Add(std::move(refresh));
    filed.countdown.Add(std::move(countdown));
}

void TimeToRefreshControl::RemoveRefreshHandleV2(int hour, const RefreshDelegateV2& refresh,
                                                 const RefreshDelegateV2& countdown, const RefreshArgs& args) {
    HourGroup::Remove(hour, [&](RefreshEntry& entry) {
        std::erase_if(entry.filed, [&](const auto& filed) {
            if (filed->args != args) return false;
            if (args) return true;
            filed->refresh.Remove(refresh);
            filed->countdown.Remove(countdown);
            return filed->refresh.Count() == 0 && filed->countdown.Count() == 0;
        });
    });
}

// --- the tick ---

void TimeToRefreshControl::OnUpdate() {
    tickTimer += Clock::I().delta;
    if (tickTimer < 1) return;
    tickTimer -= 1;
    nowMs = GlobalData::IsReleaseVersion() ? ZephSDK::SDKToolManager::Instance().GetServerTimeByServerTimeZone() : 0;
    if (nowMs < 1) nowMs = TimeHelper::ToTimestampLong(DateTime::Now());

    const DateTime now = TimeHelper::ToDateTime(nowMs);
    // Handlers may add and remove registrations.
    for (const auto& group : std::vector(HourGroup::All()))
        for (const auto& entry : HourGroup::Entries(group->refreshDatas)) Check(*entry, group->hour, now);
}

void TimeToRefreshControl::Check(RefreshEntry& entry, int hour, DateTime now) {
    const int64_t passed = now.Since(entry.lastRefreshTime);
    const bool wasAhead = passed < -entry.interval;
    if (wasAhead) CLog::Warning("The clock was ahead at the last refresh; the next one comes now", passed);
    const bool isDue = wasAhead || passed >= entry.interval;
    if (isDue) {
        const DateTime today = now.Date().AddHours(hour);
        entry.lastRefreshTime = now >= today ? today : today.AddDays(-1);
    }
    const int64_t stamp = TimeHelper::ToTimestampLong(entry.lastRefreshTime);
    const int64_t left = entry.interval - now.Since(entry.lastRefreshTime);
    static const Args none;
    if (isDue) entry.refreshDelegate(stamp);
    entry.CDDelegate(left);
    for (const auto& filed : std::vector(entry.filed)) {
        const Args& args = filed->args ? *filed->args : none;
        if (isDue) filed->refresh(stamp, args);
        filed->countdown(left, args);
    }
}

}  // namespace CommonGameModule
