#include "common/stores/ChildStoreOffStrategy.h"

#include "common/items/FreshId.h"
#include "common/items/GlobalItemManager.h"
#include "common/messages/CommonMsgDispatcher.h"
#include "common/statistics/GameStatistics.h"
#include "common/stores/StoreMsg.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule::Activity::Store {

namespace {

using Strategy = ChildStoreOffStrategy;

int64_t Now() { return GameStatisticsExpansion::GameValue(StatisticId::Now); }
const std::string& ClockKey() { return GameStatisticsExpansion::MessageKey(StatisticId::Now); }

bool IsLifetime(const GameProductConfig& row) { return row.buyLimit == static_cast<int>(ProductRestrictType::Forever); }

struct GameProductWeight : RandomObject {
    explicit GameProductWeight(const GameProductConfig& row)
        : RandomObject(std::max(0, row.randomWeight)), config(&row) {}
    const GameProductConfig* config;
};

}  // namespace

Strategy::ChildStoreOffStrategy(ChildStoreActivity& activity) : activity(activity) {
    CommonMsgDispatcher::AddEventListener(ClockKey(), Bind<&Strategy::OnClockTick>(this));
}
Strategy::~ChildStoreOffStrategy() {
    CommonMsgDispatcher::RemoveEventListener(ClockKey(), Bind<&Strategy::OnClockTick>(this));
}

// --- schedule ---

RefreshSchedule Strategy::Schedule() const {
    static const std::vector<int> none;
    // Without the table of products the shelf stays until it can be filled again.
    const bool canFill = !ItemConfigMgr::Instance().dicGameProduct.Empty();
    const auto* row = canFill ? ActivityConfigMgr::I().dicStore.Find(Store().id) : nullptr;
    if (!row) return {StoreRefreshTiming::None, none};
    const bool isKnown = row->refreshPeriod >= 1 && row->refreshPeriod <= 4;
    return {isKnown ? static_cast<StoreRefreshTiming>(row->refreshPeriod) : StoreRefreshTiming::None,
            row->refreshParams};
}

void Strategy::OnReset() {
    if (const RefreshSchedule schedule = Schedule(); schedule.timing != StoreRefreshTiming::None && schedule.Sound())
        Store().nextRefreshTimeStamp = schedule.After(Now());
    RefreshStore();
}

void Strategy::OnClockTick() {
    const RefreshSchedule schedule = Schedule();
    if (!schedule.Sound() && !std::exchange(unsoundLogged, true)) CLog::Error("刷新参数为空", Store().id);
    if (schedule.Due(Store().nextRefreshTimeStamp, Now())) RefreshStore();
    RemoveExpired();
}

void Strategy::RemoveExpired() {
    const int64_t now = Now();
    const auto expired = [now](const auto& offer) {
        return offer->expireTimeStamp != 0 && offer->expireTimeStamp < now;
    };
    if (std::erase_if(Store().shopDataList, expired) > 0)
        CommonMsgDispatcher::SendMessage(StoreMsg::ShelfChanged, {Store().id});
}

// --- restocking ---

void Strategy::RefreshStore() {
    CLog::Log("商店刷新");
    const auto* row = Store().Config();
    // Without its table the shelf can't be filled again.
    if (!row || ItemConfigMgr::Instance().dicGameProduct.Empty()) return;
    for (const auto& offer : Store().shopDataList)
        if (GlobalItemManager::Instance().GetUserProductData(offer->uid))
            GameStatisticsExpansion::SetEventCount(StatisticId::OfferChanged, offer->uid, 0);
    std::erase_if(Store().shopDataList,
                  [](const auto& offer) { return !offer->Config() || !IsLifetime(*offer->Config()); });
    Store().videoTimes = 0;
    Store().ResetExtraRefreshTimes();

    if (row->groupID.empty()) {
        if (!FillFromProducts(*row)) return;
    } else {
        FillByGroups(*row);
    }
    Sort();
    for (const auto& offer : SharedList<ShopData>(Store().shopDataList))
        GlobalItemManager::Instance().UpdateProductBuyLimit(offer->uid);
    CommonMsgDispatcher::SendMessage(StoreMsg::Restocked, {Store().id});
}

void Strategy::FillByGroups(const PubStoreConfig& row) {
    std::vector<int> groups = row.groupID;
    if (row.capacity != 0 && row.capacity < static_cast<int>(groups.size()))
        groups = RandomHelper::RandomGetNum(std::as_const(groups), row.capacity);
    for (const int group : groups) {
        std::vector<GameProductWeight> candidates;
        if (const auto* products = ItemConfigMgr::Instance().groupId_productConfigs.Find(group))
            for (const Product product : *products)
                if (product->storeID == row.id && !IsSpent(*product)) candidates.emplace_back(*product);
        if (!candidates.empty()) Offer(*RandomHelper::GetRandomWeight(candidates)->config);
    }
}

bool Strategy::FillFromProducts(const PubStoreConfig& row) {
    const auto free = [&] { return row.capacity - static_cast<int>(Store().shopDataList.size()); };
    std::vector<GameProductWeight> candidates;
    for (const auto& [id, product] : ItemConfigMgr::Instance().dicGameProduct) {
        if (product.storeID != row.id) continue;
        if (free() <= 0) return false;
        if (product.fixedTag == 1) PlaceFixedProduct(product);
        if (product.fixedTag == 0 && !IsSpent(product) && MeetsRefreshCondition(product))
            candidates.emplace_back(product);
    }
    const bool mayRepeat = ActivityConfigMgr::I().activitySettingConfig.randomStorePutBack != 0;
    while (free() > 0 && !candidates.empty()) {
        const GameProductWeight* drawn = RandomHelper::GetRandomWeight(candidates);
        Offer(*drawn->config);
        if (!mayRepeat || IsLifetime(*drawn->config))
            candidates.erase(candidates.begin() + (drawn - candidates.data()));
    }
    return true;
}

void Strategy::PlaceFixedProduct(const GameProductConfig& row) {
    if (IsSpent(row)) return;
    if (row.forceRefreshTag == 1) {
        Offer(row);
    } else if (MeetsRefreshCondition(row)) {
        Offer(row);
        GlobalItemManager::Instance().UpdateProductBuyLimit(Store().shopDataList.back()->uid);
    }
}

void Strategy::Offer(const GameProductConfig& row) {
    ShopData& offer = *Store().shopDataList.emplace_back();
    offer.storeId = Store().id;
    offer.configId = row.id;
    offer.expireTimeStamp = row.Expired != 0 ? Now() + row.Expired * int64_t{1000} : 0;
    // Offers of the same product share its purchase record.
    offer.uid = GlobalItemManager::Instance().GetOrCreateProductUserData(0, row.id).UID();
}

void Strategy::Sort() {
    const auto order = [](const auto& offer) { return offer->Config() ? offer->Config()->order : 0; };
    std::stable_sort(Store().shopDataList.begin(), Store().shopDataList.end(),
                     [&](const auto& a, const auto& b) { return order(a) < order(b); });
}

bool Strategy::IsOffered(const GameProductConfig& row) const {
    const auto& offers = Store().shopDataList;
    return std::any_of(offers.begin(), offers.end(), [&](const auto& offer) { return offer->configId == row.id; });
}
bool Strategy::IsSpent(const GameProductConfig& row) const { return IsLifetime(row) && IsOffered(row); }

// --- conditions of products ---

/// By `refreshType`, each text is: 1 [statistic, least, most], 2 [statistic, least], 3 and 4 the same with a sub-item
/// behind the statistic.
bool MeetsRefreshCondition(const GameProductConfig& row) {
    if (row.refreshType < 1 || row.refreshType > 4) return true;
    const bool hasSub = row.refreshType >= 3, hasMost = row.refreshType % 2 == 1;
    for (const std::string& text : row.refreshConditionParam) {
        const auto pieces = Split(text, '_');
        const auto number = [&](size_t place) {
            return place < pieces.size() ? ParseInt64(pieces[place]) : std::nullopt;
        };
        const auto statistic = number(0), sub = hasSub ? number(1) : 0;
        const auto least = number(hasSub ? 2 : 1);
        const auto most = hasMost ? number(hasSub ? 3 : 2) : std::numeric_limits<int64_t>::max();
        if (!statistic || !sub || !least || !most) {
            CLog::Error("刷出条件参数配置错误", row.id);
            continue;
        }
        const Args args = hasSub ? Args{static_cast<int>(*sub)} : Args();
        const int64_t value = GameStatisticsExpansion::GameValue(static_cast<int>(*statistic), args);
        if (value < *least || value > *most) return false;
    }
    return true;
}

}  // namespace CommonGameModule::Activity::Store
