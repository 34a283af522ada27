#include "games/colourparking/items/ItemManager.h"

#include "common/items/ItemConfigMgr.h"
#include "engine/input/Input.h"
#include "framework/core/settings/GlobalData.h"
#include "games/colourparking/items/Items.h"

using namespace CommonGameModule;

namespace Proj_Pelk {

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

const GameProductConfig* ItemManager::DailyCoins() { return ItemConfigMgr::Instance().GetGameProductConfig(40001); }

ProductBuyType ItemManager::NextWayToGet(const GameProductConfig* product) {
    int price = 0;
    return product ? GetUserProductData(*product).CurrentBuyType(price) : ProductBuyType::None;
}

int ItemManager::GetBuyConsumeItemId(const GameProductConfig& product) {
    const auto& prices = product.costItemPriceParams;
    return prices.empty() || prices[0].datas.empty() ? 0 : static_cast<int>(prices[0].datas[0]);
}

}  // namespace Proj_Pelk
