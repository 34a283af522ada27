#include "games/colourparking/items/ItemManager.h"

#include "engine/input/Input.h"
#include "framework/core/settings/GlobalData.h"
#include "framework/data/DataManagerPool.h"
#include "games/colourparking/items/Items.h"

using namespace CommonGameModule;

namespace Proj_Pelk {

// --- the record ---

ItemManager& ItemManager::Instance() { return *GameFramework::DataManagerPool::GetModel<ItemManager>(); }

ItemPtr ItemManager::GetItem(const GameItemConfig& row) { return MakeItem(row); }

void ItemManager::AddRewards(const Rewards& rewards) {
    for (const RewardData& each : rewards) Log::Info(Format("获得了道具: {0} - {1}", each.itemId, each.itemCount));
}

void ItemManager::ExpendReward(const Rewards& rewards) {
    for (const RewardData& each : rewards) Log::Info(Format("消耗了道具: {0} - {1}", each.itemId, each.itemCount));
}

void ItemManager::Update() {
    if (!Input::Pressed(Key::Space) || GameFramework::GlobalData::IsReleaseVersion()) return;
    GlobalItemManager& owned = GlobalItemManager::Instance();
    owned.AddRewards({{ItemConst::ItemId_Diamond, 500}, {ItemConst::ItemId_Diamond, 500}});
    for (const auto& [id, item] : owned.ItemUserDatas()) Log::Info(Format("现有道具: {0} - {1}", id, item.itemCount));
}

int ItemManager::GetProductUID(const GameProductConfig& product) {
    for (const auto& [id, record] : GlobalItemManager::Instance().ProductUserDatas())
        if (record.productId == product.id) return record.UID();
    return product.id;
}

ProductUserData ItemManager::GetUserProductData(const GameProductConfig& product) {
    return GlobalItemManager::Instance().GetOrCreateProductUserData(GetProductUID(product), product.id);
}

int ItemManager::GetBuyConsumeItemId(const GameProductConfig& product) {
    const auto& prices = product.costItemPriceParams;
    return prices.empty() || prices[0].datas.empty() ? 0 : static_cast<int>(prices[0].datas[0]);
}

// --- for everybody ---

namespace {
ItemPtr Made(int itemId) {
    const GameItemConfig* row = ItemConfigMgr::Instance().GetGameItemConfig(itemId);
    return row ? GlobalItemManager::Instance().GetItem(row) : nullptr;
}
}  // namespace

void ItemControl::AddItem(int itemId, int64_t count) {
    if (const ItemPtr item = Made(itemId)) item->AddItem(count);
}

void ItemControl::UseItem(int itemId, int64_t count) {
    if (const ItemPtr item = Made(itemId)) item->Use(count);
}

int64_t ItemControl::GetItemCount(int itemId) const { return GlobalItemManager::Instance().GetItemCount(itemId); }
bool ItemControl::CheckItemCount(int itemId, int64_t count) const {
    return GlobalItemManager::Instance().CheckItemCount(itemId, count);
}
int64_t ItemControl::GoldCount() const { return GetItemCount(ItemConst::ItemId_Gold); }

}  // namespace Proj_Pelk
