#include "common/statistics/GameStatisticsOffNetStrategy.h"

#include "common/items/ItemMsg.h"
#include "common/messages/ActivityMsg.h"
#include "common/messages/CommonMsgDispatcher.h"
#include "common/statistics/GameStatisticsControl.h"
#include "common/timers/TimeToRefreshControl.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/tools/AppHooks.h"
#include "framework/tools/CLog.h"
#include "sdk/bridge/SDKToolManager.h"

using namespace GameFramework;
using ZephSDK::SDKToolManager;

namespace CommonGameModule {

namespace {

using Strategy = GameStatisticsOffNetStrategy;

int64_t DeviceTime() { return TimeHelper::ToTimestampLong(DateTime::Now()); }
int64_t RealMs() { return ToInt64(Clock::I().RealTime() * 1000); }

}  // namespace

// --- life ---

void Strategy::Listen() {
    StopListening();
    CommonMsgDispatcher::AddEventListener(ActivityMsg::Launch, Bind<&Strategy::OnActivityLaunched>(this));
    MsgDispatcher::AddEventListener(GlobalEventType::ShowInterst, Bind<&Strategy::OnInterstitial>(this));
    MsgDispatcher::AddEventListener(GlobalEventType::AdsPlayCallBack, Bind<&Strategy::OnAdsPlayed>(this));
    MsgDispatcher::AddEventListener(GlobalEventType::ReceiveServerTime, Bind<&Strategy::OnServerTime>(this));
    MsgDispatcher::AddEventListener(ItemMsg::ItemChange, Bind<&Strategy::OnItemChange>(this));
    MsgDispatcher::AddEventListener(ItemMsg::ProductReset, Bind<&Strategy::OnProductReset>(this));
    MsgDispatcher::AddEventListener(ItemMsg::ProductReward, Bind<&Strategy::OnProductReward>(this));
}

void Strategy::StopListening() {
    CommonMsgDispatcher::RemoveEventListener(ActivityMsg::Launch, Bind<&Strategy::OnActivityLaunched>(this));
    MsgDispatcher::RemoveEventListener(GlobalEventType::ShowInterst, Bind<&Strategy::OnInterstitial>(this));
    MsgDispatcher::RemoveEventListener(GlobalEventType::AdsPlayCallBack, Bind<&Strategy::OnAdsPlayed>(this));
    MsgDispatcher::RemoveEventListener(GlobalEventType::ReceiveServerTime, Bind<&Strategy::OnServerTime>(this));
    MsgDispatcher::RemoveEventListener(ItemMsg::ItemChange, Bind<&Strategy::OnItemChange>(this));
    MsgDispatcher::RemoveEventListener(ItemMsg::ProductReset, Bind<&Strategy::OnProductReset>(this));
    MsgDispatcher::RemoveEventListener(ItemMsg::ProductReward, Bind<&Strategy::OnProductReward>(this));
    if (auto* timers = TimeToRefreshControl::TryGet())
        timers->RemoveRefreshHandle(0, Bind<&Strategy::OnDailyRefresh>(this));
}

void Strategy::Start(GameStatisticsJsonData& loaded, bool isFirst) {
    auto& timers = TimeToRefreshControl::I();
    if (record) timers.RemoveRefreshHandle(0, Bind<&Strategy::OnDailyRefresh>(this));
    record = &loaded;
    usesServerTime = GlobalData::IsReleaseVersion();
    if (record->firstStartTimeStamp == 0) {
        const int64_t serverTime = SDKToolManager::Instance().GetServerTimeByServerTimeZone();
        record->firstStartTimeStamp = serverTime >= 1 ? serverTime : DeviceTime();
        if (serverTime >= 1) manager.Set(StatisticId::Now, serverTime);
    }
    timers.AddRefreshHandle(0, record->lastRefreshTimeStamp, Bind<&Strategy::OnDailyRefresh>(this), {}, 86400);
    SyncClock();
    RegisterValues();
    manager.Set(StatisticId::PlayDuration, SDKToolManager::GetDurationTimeStatic());
    if (isFirst) manager.Add(StatisticId::Launches, 1);
}

void Strategy::RegisterValues() {
    using Expansion = GameStatisticsExpansion;
    using Id = StatisticId;
    for (const int id : {Id::PlayDuration, Id::DaysSinceFirstStart, Id::DaysPlayed, Id::Launches, Id::Interstitials,
                         Id::RewardedAds, 10003, 10011, 10013, Id::Level})
        Expansion::RegisteredValueFunc(id, [this, id](const Args&) { return manager.Count(id); });
    for (const int id : {Id::ItemsSpent, Id::ItemsGained})
        Expansion::RegisteredValueFunc(id, [this, id](const Args& args) {
            if (!args.Empty()) return manager.Count(id, args[0].As<int>());
            CLog::Error("A statistic of items was asked without an item", id);
            return int64_t{0};
        });
    for (const int id : {Id::MinutesSinceNotice, Id::MinutesUntilLaunch, Id::DaysSinceLaunch})
        Expansion::RegisteredValueFunc(
            id, [this, id](const Args& args) { return args.Empty() ? 0 : manager.Count(id, args[0].As<int>()); });
    const auto calendarValue = [this](int (DateTime::*part)() const) {
        return [this, part](const Args&) { return int64_t{(TimeHelper::ToDateTime(Now()).*part)()}; };
    };
    Expansion::RegisteredValueFunc(Id::Now, [this](const Args&) { return Now(); });
    Expansion::RegisteredValueFunc(Id::Hour, calendarValue(&DateTime::Hour));
    Expansion::RegisteredValueFunc(Id::WeekDay, calendarValue(&DateTime::DayOfWeek));
    Expansion::RegisteredValueFunc(Id::MonthDay, calendarValue(&DateTime::Day));
}

// --- the clock ---

int64_t Strategy::Elapsed() const { return clockBaseMs + RealMs() - clockSyncRealtimeMs; }
int64_t Strategy::Now() const { return usesServerTime ? Elapsed() : DeviceTime(); }

void Strategy::SyncClock() {
    clockBaseMs = SDKToolManager::Instance().GetServerTimeByServerTimeZone();
    if (clockBaseMs == 0) clockBaseMs = DeviceTime();
    clockSyncRealtimeMs = RealMs();
    appHooks.requestServerTime();
}

void Strategy::OnServerTime(const Args& args) {
    const auto time = args[0].As<int64_t>();
    if (time <= 0) return;
    clockBaseMs = time;
    clockSyncRealtimeMs = RealMs();
}

void Strategy::Update() {
    if (!record) return;
    secondTimer += Clock::I().delta;
    durationTimer += Clock::I().delta;
    if (secondTimer >= 1) {
        secondTimer -= 1;
        manager.Set(StatisticId::Now, Elapsed());
        PublishCalendar();
    }
    if (durationTimer < 30) return;
    durationTimer -= 30;
    const int duration = SDKToolManager::GetDurationTimeStatic();
    if (duration != manager.Count(StatisticId::PlayDuration)) manager.Set(StatisticId::PlayDuration, duration);
    SyncClock();
}

/// Whoever waits for an hour or a day hears of each change.
void Strategy::PublishCalendar() {
    const DateTime now = TimeHelper::ToDateTime(Now());
    const std::array<int, 3> current{now.Hour(), now.DayOfWeek(), now.Day()};
    const auto before = std::exchange(calendar, current);
    if (before[0] < 0) return;
    constexpr int ids[] = {StatisticId::Hour, StatisticId::WeekDay, StatisticId::MonthDay};
    for (size_t i = 0; i < current.size(); ++i)
        if (current[i] != before[i])
            CommonMsgDispatcher::SendMessageGetKey(GameStatisticsExpansion::MessageKey(ids[i]), {});
}

void Strategy::OnDailyRefresh(int64_t time) {
    record->lastRefreshTimeStamp = time;
    manager.Add(StatisticId::DaysPlayed, 1);
    for (const int today : StatisticId::ofTheDay) manager.Reset(today);
    manager.Set(StatisticId::DaysSinceFirstStart, std::max<int64_t>(0, Now() - record->firstStartTimeStamp) / 86400000);
}

// --- what is counted ---

/// A repeated activity begins its days anew.
void Strategy::OnActivityLaunched(const Args& args) {
    if (!args.Empty()) manager.Set(StatisticId::DaysSinceLaunch, args[0].As<int>(), 1);
}

void Strategy::OnInterstitial() {
    manager.Add(StatisticId::Interstitials, 1);
    manager.Add(StatisticId::InterstitialsToday, 1);
}

void Strategy::OnAdsPlayed(const Args& args) {
    if (!args[0].As<bool>()) return;
    manager.Add(StatisticId::RewardedAds, 1);
    manager.Add(StatisticId::RewardedAdsToday, 1);
}

void Strategy::OnItemChange(const Args& args) {
    if (args.Count() < 2) return;
    const auto change = args[1].As<int64_t>();
    const int id = change >= 0 ? StatisticId::ItemsGained : StatisticId::ItemsSpent;
    manager.Add(id, args[0].As<int>(), change >= 0 ? change : -std::max(change, -std::numeric_limits<int64_t>::max()));
}

void Strategy::OnProductReset(const Args& args) {
    if (!args.Empty()) manager.Set(StatisticId::OfferChanged, args[0].As<int>(), 0);
}

void Strategy::OnProductReward(const Args& args) {
    if (args.Empty()) return;
    const int product = args[0].As<int>();
    const auto units = args[1].As<int64_t>();
    if (args.Count() == 3) manager.Add(StatisticId::BoughtInStore, args[2].As<int>(), units);
    if (args.Count() >= 2) manager.Add(StatisticId::BoughtOfProduct, product, units);
    manager.Set(StatisticId::OfferChanged, product, 0);
}

}  // namespace CommonGameModule
