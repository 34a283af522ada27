// The products' side of the item manager.
#include "common/items/FreshId.h"
#include "common/items/GlobalItemManager.h"
#include "common/items/ItemMsg.h"
#include "common/items/ProductPrices.h"
#include "common/timers/RefreshSchedule.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/tools/CLog.h"

using namespace GameFramework;

namespace CommonGameModule {

namespace {

StoreRefreshTiming TimingOf(int buyLimit) {
    switch (static_cast<ProductRestrictType>(buyLimit)) {
        case ProductRestrictType::FixedCycle: return StoreRefreshTiming::Fixed;
        case ProductRestrictType::DailyMoment: return StoreRefreshTiming::Hour;
        case ProductRestrictType::WeekDays: return StoreRefreshTiming::DayOfWeek;
        default: return StoreRefreshTiming::None;
    }
}

RefreshSchedule ScheduleOf(const GameProductConfig& row) { return {TimingOf(row.buyLimit), row.refreshPeriod}; }

}  // namespace

// --- records ---

std::optional<ProductUserData> GlobalItemManager::GetUserProductData(int recordId) const {
    const auto* record = products.Find(recordId);
    return record ? std::optional(*record) : std::nullopt;
}

ProductUserData GlobalItemManager::GetOrCreateProductUserData(int recordId, int productId) {
    return products.At(UseProductRecord(recordId, productId));
}

int GlobalItemManager::UseProductRecord(int recordId, int productId) {
    for (size_t place = products.Count(); place-- > 0;)
        if (products.Nth(place).second.productId == productId) return products.Nth(place).first;
    return CreateProductRecord(recordId, productId);
}

int GlobalItemManager::CreateProductRecord(int recordId, int productId) {
    if (recordId == 0 || products.Has(recordId)) recordId = FreshId([&](int id) { return products.Has(id); });
    ProductUserData& record = products[recordId];
    record.m_uniqueId = recordId;
    record.productId = productId;
    record.RollPrices();
    if (const auto* row = record.Config(); row && TimingOf(row->buyLimit) == StoreRefreshTiming::Fixed)
        if (const RefreshSchedule schedule = ScheduleOf(*row); schedule.Sound())
            record.nextRefreshTimeStamp = schedule.After(TimeHelper::ToTimestampLong(GetNowDateTime()));
    Changed();
    return recordId;
}

int GlobalItemManager::GetProductLastBuyCount(int recordId, ProductBuyType type, int costItemId) const {
    const auto* record = products.Find(recordId);
    return record ? record->GetCanBuyCounts(type, costItemId) : 1;
}

// --- buying ---

void GlobalItemManager::BuyProduct(GameProductBase& product, ProductBuyType type, int storeId,
                                   const std::function<void(int)>& done, int units, int costItemId) {
    const GameProductConfig& row = product.ProductConfig;
    const int uid = product.uid = UseProductRecord(product.uid, row.id);
    ProductUserData& record = *products.Find(uid);
    const auto limit = static_cast<ProductRestrictType>(row.buyLimit);
    if (limit == ProductRestrictType::Daily || limit == ProductRestrictType::Forever)
        record.buyCount = std::max(0, record.buyCount - product.ProductCount);

    const int64_t price = type == ProductBuyType::ItemExchange ? record.GetConsumeItemPrice(costItemId, units) : 0;
    // All is booked before anybody hears of it: a listener may buy again.
    record.haveBuyTimes += units;
    record.buyCount -= units;
    record.AddHaveBuyCounts(type, units, costItemId);
    record.RollPrices();
    Changed();
    if (type == ProductBuyType::ItemExchange)
        ExpendReward({{costItemId, ProductPrices::Times(price, product.ProductCount)}});
    if (product.GameItem)
        product.GameItem->AddItem(ProductPrices::Times(int64_t{units} * product.ProductCount, row.itemCount));

    MsgDispatcher::SendMessage(ItemMsg::RefreshStore, {uid});
    MsgDispatcher::SendMessage(ItemMsg::ProductReward, {uid, units, storeId});
    if (done) done(storeId);
}

// --- periods ---

void GlobalItemManager::UpdateProductBuyLimit(int recordId) {
    ProductUserData* record = products.Find(recordId);
    if (!record) return CLog::Warning("配置为空", recordId);
    const GameProductConfig* row = record->Config();
    if (!row) return;
    const auto limit = static_cast<ProductRestrictType>(row->buyLimit);
    if (limit == ProductRestrictType::Forever) return;
    if (limit >= ProductRestrictType::None && limit <= ProductRestrictType::WeekDays) {
        record->haveBuyTimes = 0;
        record->HaveBuyCounts.clear();
        if (limit != ProductRestrictType::None) record->buyCount = row->buyLimitParam;
        record->RollPrices();
        Changed();
    }
    MsgDispatcher::SendMessage(ItemMsg::RefreshStore, {recordId});
    MsgDispatcher::SendMessage(ItemMsg::ProductReset, {recordId});
}

void GlobalItemManager::CheckProductPeriods(bool dayChanged) {
    const int64_t now = TimeHelper::ToTimestampLong(GetNowDateTime());
    for (const int id : products.Keys()) {
        ProductUserData* record = products.Find(id);
        const auto* row = record ? ItemConfigMgr::Instance().dicGameProduct.Find(record->productId) : nullptr;
        if (!row) continue;
        const RefreshSchedule schedule = ScheduleOf(*row);
        bool begins = dayChanged && static_cast<ProductRestrictType>(row->buyLimit) == ProductRestrictType::Daily;
        if (schedule.timing != StoreRefreshTiming::None &&
            (row->refreshPeriod.empty() || row->refreshPeriod[0] != -1)) {
            if (schedule.Sound())
                begins = schedule.Due(record->nextRefreshTimeStamp, now);
            else if (unsoundPeriods.insert(row->id).second)
                CLog::Error("配置中刷新参数refreshParams为空", row->id);
        }
        if (begins) UpdateProductBuyLimit(id);
    }
}

}  // namespace CommonGameModule
