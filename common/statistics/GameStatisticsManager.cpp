#include "common/statistics/GameStatisticsManager.h"

#include "common/items/ItemMsg.h"
#include "common/messages/CommonMsgDispatcher.h"
#include "common/statistics/GameStatisticsControl.h"
#include "common/statistics/GameStatisticsOffNetStrategy.h"
#include "common/statistics/StatistUtils.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/tools/CLog.h"

using GameFramework::MsgDispatcher;

namespace CommonGameModule {

namespace {

template <class Items>
auto* SubItem(Items& items, int sub) {
    const auto found =
        std::find_if(items.begin(), items.end(), [sub](const auto& item) { return item.eventId == sub; });
    return found == items.end() ? nullptr : &*found;
}

/// Wraps around instead of breaking off; counts never come there honestly.
int64_t Sum(int64_t a, int64_t b) { return static_cast<int64_t>(static_cast<uint64_t>(a) + static_cast<uint64_t>(b)); }

}  // namespace

// --- life ---

GameStatisticsManager::GameStatisticsManager() = default;
GameStatisticsManager::~GameStatisticsManager() = default;

void GameStatisticsManager::OnInit() {
    if (!GameFramework::GlobalData::UseGameCollectionNetVersion)
        strategy = std::make_unique<GameStatisticsOffNetStrategy>(*this);
    MsgDispatcher::AddEventListener(ItemMsg::RegisterStatistic, Bind<&GameStatisticsManager::OnRegisterMessage>(this));
    MsgDispatcher::AddEventListener(ItemMsg::SetStatistic, Bind<&GameStatisticsManager::OnSetMessage>(this));
}

void GameStatisticsManager::InitStrategy() {
    if (!strategy) return;
    strategy->Listen();
    UpdataData(true);
    if (!loaded) UpdateDataCallBack({});  // nothing on the device can be read
}

void GameStatisticsManager::UpdateDataCallBack(const std::string& text) {
    if (!strategy) return;
    GameStatisticsJsonData read;
    if (!text.empty() && !StatistUtils::ReadRecord(text, read)) {
        CLog::Error("The saved statistics can't be read and are kept aside, their text has a length of", text.size());
        return TextIsDamaged();
    }
    jsonData = std::move(read);
    for (GameStatisticsData& each : jsonData.datas) statistics.Put(each.StatisticsEvent, std::move(each));
    jsonData.datas.clear();
    const bool isFirst = !std::exchange(loaded, true);
    strategy->Start(jsonData, isFirst);
    GameStatisticsControl& control = GameStatisticsControl::I();
    if (control.initOver) std::exchange(control.initOver, nullptr)();
    OnSave();
    CommonMsgDispatcher::SendMessage("CommonModule_StatisticsData_Refresh");
}

void GameStatisticsManager::OnSave() {
    if (!loaded) return;
    if (SaveDataDel) SaveDataDel(jsonData, statistics);
    jsonData.datas.reserve(statistics.Count());
    for (const auto& [id, each] : statistics)
        if (each.count != 0 || !each.items.empty()) jsonData.datas.push_back(each);
    SaveLocalData(StatistUtils::GZipCompressString(ToJson(jsonData)));
    jsonData.datas.clear();
    isDirty = false;
}

void GameStatisticsManager::OnRelease() {
    MsgDispatcher::RemoveEventListener(ItemMsg::RegisterStatistic,
                                       Bind<&GameStatisticsManager::OnRegisterMessage>(this));
    MsgDispatcher::RemoveEventListener(ItemMsg::SetStatistic, Bind<&GameStatisticsManager::OnSetMessage>(this));
    strategy = nullptr;
    statistics.Clear();
    jsonData = {};
    loaded = false;
}

void GameStatisticsManager::Tick() {
    if (strategy) strategy->Update();
}

// --- counts ---

void GameStatisticsManager::Publish(int id, Args change) {
    if (id != StatisticId::Now) isDirty = true;
    CommonMsgDispatcher::SendMessageGetKey(GameStatisticsExpansion::MessageKey(id), std::move(change));
}

void GameStatisticsManager::Add(int id, int64_t n) {
    GameStatisticsData& statistic = statistics[id];
    statistic.StatisticsEvent = id;
    statistic.count = Sum(statistic.count, n);
    Publish(id, {n});
}

void GameStatisticsManager::Add(int id, int sub, int64_t n) {
    GameStatisticsData& statistic = statistics[id];
    statistic.StatisticsEvent = id;
    if (auto* item = SubItem(statistic.items, sub))
        item->count = Sum(item->count, n);
    else
        statistic.items.push_back({sub, n});
    Publish(id, {n, sub});
}

void GameStatisticsManager::Set(int id, int64_t value) {
    if (value == 0) return Reset(id);
    GameStatisticsData& statistic = statistics[id];
    statistic.StatisticsEvent = id;
    Publish(id, {value - std::exchange(statistic.count, value)});
}

void GameStatisticsManager::Set(int id, int sub, int64_t value) {
    const bool isNew = !statistics.Has(id);
    GameStatisticsData& statistic = statistics[id];
    statistic.StatisticsEvent = id;
    int64_t before = 0;
    if (isNew && sub == 0)
        statistic.count = value;
    else if (auto* item = SubItem(statistic.items, sub))
        before = std::exchange(item->count, value);
    else
        statistic.items.push_back({sub, value});
    Publish(id, {value - before, sub});
}

void GameStatisticsManager::Reset(int id) {
    const int64_t before = Count(id);
    statistics.Remove(id);
    Publish(id, {-before});
}

int64_t GameStatisticsManager::Count(int id) const {
    const auto* statistic = statistics.Find(id);
    return statistic ? statistic->count : 0;
}

int64_t GameStatisticsManager::Count(int id, int sub) const {
    const auto* statistic = statistics.Find(id);
    if (!statistic || statistic->items.empty()) return statistic ? statistic->count : 0;
    const auto* item = SubItem(statistic->items, sub);
    return item ? item->count : 0;
}

// --- modules that know no more of the statistics than two messages ---

void GameStatisticsManager::OnRegisterMessage(const Args& args) {
    if (args.Count() >= 2)
        GameStatisticsExpansion::RegisteredValueFunc(args[0].As<int>(),
                                                     args[1].Get<GameStatisticsExpansion::ValueFunc>());
}

void GameStatisticsManager::OnSetMessage(const Args& args) {
    if (args.Count() < 2 || args.Count() > 3) return;
    const int id = args[0].As<int>();
    const auto value = ParseInt64(args[1].Text());
    if (!value || GameStatisticsExpansion::HasValueFunc(id)) return;
    if (args.Count() == 3)
        GameStatisticsExpansion::SetEventCount(id, args[2].As<int>(), *value);
    else
        GameStatisticsExpansion::SetEventCount(id, *value);
}

}  // namespace CommonGameModule
