#include "common/items/GlobalItemManager.h"

#include "common/items/FreshId.h"
#include "common/items/ItemMsg.h"
#include "engine/base/Json.h"
#include "framework/core/messages/MsgDispatcher.h"
#include "framework/core/time/TimeHelper.h"
#include "framework/core/UpdateManager.h"
#include "framework/data/DataManagerPool.h"
#include "framework/tools/CLog.h"
#include "framework/tools/Utils.h"
#include "sdk/managers/ReportManager.h"

using namespace GameFramework;

namespace CommonGameModule {

namespace {

constexpr int itemCountStatisticId = 10020;

int DayOfYear(DateTime time) { return static_cast<int>(time.Since(DateTime::Of(time.Year(), 1, 1)) / 86400000) + 1; }

/// A clock that is set back, by up to two months, makes no new day. `last` is -1 before the first.
bool IsLaterDay(int day, int last) {
    const int daysBack = (last - day + 366) % 366;
    return last < 0 || daysBack > 60;
}

/// For reports, whose numbers have 32 bits.
int FitOrZero(int64_t number) { return number == static_cast<int>(number) ? static_cast<int>(number) : 0; }

}  // namespace

GlobalItemManager& GlobalItemManager::Instance() {
    if (!instance) {
        instance = New<GlobalItemManager>();
        ItemConfigMgr::Instance().InitMgr();
    }
    return *instance;
}

// --- life ---

bool GlobalItemManager::Init(const std::string& saved, IItemManager* itemManager) {
    game = itemManager;
    ItemManagerData read;
    const bool understood = saved.empty() || FromJson(saved, read);
    if (!understood) CLog::Error("The saved items can't be read, their text has a length of", saved.size());
    if (!understood && data) return false;
    data = std::move(read);
    const int64_t now = TimeHelper::ToTimestampLong(GetNowDateTime()), twoMonths = int64_t{60} * 86400000;
    if (data->saveTimestamp > 0 && now - data->saveTimestamp > twoMonths) data->lastExitDayOfYear = -1;
    SynServerTime(now);
    tickTimer = 1;  // a new day frees its products before anybody can take one, not a second later
    LoadProducts();
    LoadItems();
    Changed();
    MsgDispatcher::SendMessage(ItemMsg::RegisterStatistic, {itemCountStatisticId, [](const Args& args) {
                                                                return args.Empty() || !instance
                                                                           ? int64_t{0}
                                                                           : instance->GetItemCount(args[0].As<int>());
                                                            }});
    return understood;
}

void GlobalItemManager::LoadItems() {
    items.Clear();
    const auto& rows = ItemConfigMgr::Instance().dicGameItem;
    std::erase_if(data->itemUserDatas, [&](const ItemUserData& item) {
        if (!rows.Empty() && !rows.Has(item.itemId)) {
            CLog::Warning("The player has an item without a row; it is kept until the row comes back", item.itemId);
            return false;
        }
        ItemUserData& live = items[item.itemId];  // twice there when its row was gone for a while
        const int64_t count = Utils::Sum(live.itemCount, item.itemCount);
        live = item;
        live.itemCount = count;
        return true;
    });
}

void GlobalItemManager::LoadProducts() {
    products.Clear();
    const auto& rows = ItemConfigMgr::Instance().dicGameProduct;
    std::erase_if(data->productUserDatas, [&](ProductUserData& record) {
        if (!rows.Empty() && !rows.Has(record.productId)) return false;
        if (record.m_uniqueId == 0) record.m_uniqueId = FreshId([&](int id) { return products.Has(id); });
        products.Add(record.m_uniqueId, record);
        return true;
    });
    for (auto& [id, record] : products) {
        const auto* row = rows.Find(record.productId);
        if (row && record.consumeItemPriceArray.size() < row->costItemPriceTypes.size()) record.RollPrices();
    }
}

std::string GlobalItemManager::OnSave() {
    if (!data) return {};
    ItemManagerData record = *data;
    for (const auto& [id, product] : products) record.productUserDatas.push_back(product);
    for (const auto& [id, item] : items) record.itemUserDatas.push_back(item);
    if (std::exchange(isdirty, false)) data->saveTimestamp = TimeHelper::ToTimestampLong(GetNowDateTime());
    record.saveTimestamp = data->saveTimestamp;
    return ToJson(record);
}

void GlobalItemManager::OnRelease() {
    UpdateManager::RemoveHandleById(updateHandleId);
    ItemConfigMgr::Dispose();
    DestroyNow(std::exchange(instance, nullptr));
}

void GlobalItemManager::SynServerTime(int64_t timeStamp) {
    if (data) data->saveTimestamp = timeStamp;
    if (updateHandleId < 0) updateHandleId = UpdateManager::AddHandle(Bind<&GlobalItemManager::Update>(this));
}

DateTime GlobalItemManager::GetNowDateTime() const { return game ? game->GetNowDateTime() : DateTime::Now(); }

void GlobalItemManager::Update() {
    tickTimer += Clock::I().delta;
    if (tickTimer > 1 && data) {
        tickTimer -= 1;
        const int day = DayOfYear(GetNowDateTime());
        CheckProductPeriods(IsLaterDay(day, std::exchange(data->lastExitDayOfYear, day)));
    }
    if (game) game->Update();
}

// --- counts ---

int64_t GlobalItemManager::GetItemCount(int itemId) const {
    const auto* item = items.Find(itemId);
    return item ? item->itemCount : 0;
}

bool GlobalItemManager::CheckItemCount(int itemId, int64_t needed) const {
    const auto* item = items.Find(itemId);
    return item && item->itemCount >= needed;
}

void GlobalItemManager::Changed() {
    isdirty = true;
    DataManagerPool::SaveSoon();
}

void GlobalItemManager::Count(int itemId, int64_t count) {
    ItemUserData& item = items[itemId];
    item.itemId = itemId;
    item.itemCount = count;
    TellStatistics(item);
    MsgDispatcher::SendMessage(ItemMsg::RefreshUserItem, {itemId});
    Changed();
}

void GlobalItemManager::TellStatistics() const {
    for (const auto& [id, item] : items) TellStatistics(item);
}

void GlobalItemManager::TellStatistics(const ItemUserData& item) {
    MsgDispatcher::SendMessage(ItemMsg::SetStatistic, {itemCountStatisticId, item.itemCount, item.itemId});
}

void GlobalItemManager::SetItem(int itemId, int64_t count) { Count(itemId, count); }

void GlobalItemManager::ChangeItemCount(int itemId, int64_t change) {
    Count(itemId, Utils::Sum(GetItemCount(itemId), change));
    ReportItemChange(itemId, change);
}

void GlobalItemManager::ReportItemChange(int itemId, int64_t change) {
    MsgDispatcher::SendMessage(ItemMsg::ItemChange, {itemId, change});
    if (ReportDel) return ReportDel(itemId, change, 0);
    const auto* row = ItemConfigMgr::Instance().dicGameItem.Find(itemId);
    if (!row) return CLog::Error(Format("道具上报错误, 未找到道具id {0} , 请检查配置", itemId));
    auto& reports = ZephSDK::ReportManager::Instance();
    const auto fill = [&](const auto& record) {
        record->item_id = row->id;
        record->item_game = row->item_game;
        record->item_type1 = row->type1;
        record->item_type2 = row->type2;
        record->item_number = std::abs(FitOrZero(change));
        record->item_count = FitOrZero(GetItemCount(itemId));
        return record;
    };
    using namespace ZephSDK::NewReport::JsonProperties;
    if (change >= 1)
        reports.NewReport_item_get(fill(reports.GetNewReportJsonData<item_get>(true, false)));
    else
        reports.NewReport_item_cost(fill(reports.GetNewReportJsonData<item_cost>(true, false)));
}

// --- rewards ---

void GlobalItemManager::AddRewards(const Rewards& rewards) {
    if (AddRewardsDel) return AddRewardsDel(rewards, 0);
    for (const RewardData& each : rewards) ChangeItemCount(each.itemId, each.itemCount);
    if (game) game->AddRewards(rewards);
}

void GlobalItemManager::AddRewardsModel(const Rewards& rewards) {
    if (AddRewardsModelDel) return AddRewardsModelDel(rewards, 0);
    for (const RewardData& each : rewards) ChangeItemCount(each.itemId, each.itemCount);
}

void GlobalItemManager::AddRewardsByItemSelf(const Rewards& rewards) {
    if (AddRewardsByItemSelfDel) return AddRewardsByItemSelfDel(rewards);
    for (const RewardData& each : rewards)
        if (const ItemPtr item = GetItem(ItemConfigMgr::Instance().GetGameItemConfig(each.itemId)))
            item->AddItemOnlyModel(each.itemCount);
    if (game) game->AddRewards(rewards);
}

void GlobalItemManager::ExpendReward(const Rewards& rewards) {
    if (ExpendRewardsDel) return ExpendRewardsDel(rewards);
    for (const RewardData& each : rewards) ChangeItemCount(each.itemId, -each.itemCount);
    if (game) game->ExpendReward(rewards);
}

ItemPtr GlobalItemManager::GetItem(const GameItemConfig* row) const {
    if (!row) return nullptr;
    if (ItemPtr item = GetCommonItem ? GetCommonItem(*row) : nullptr) return item;
    return game ? game->GetItem(*row) : nullptr;
}

}  // namespace CommonGameModule
