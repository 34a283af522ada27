#include "common/items/GameProductBase.h"

#include "common/items/GlobalItemManager.h"
#include "common/items/ProductPrices.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule {

GameProductBase::GameProductBase(const GameProductConfig& row, int uid, int productCount)
    : ProductConfig(row), uid(uid), ProductCount(productCount) {
    const auto& manager = GlobalItemManager::Instance();
    if (uid == 0) {
        CLog::Warning("未传入UID，使用用户商品数据存档中第一个遍历到的配置ID相同的数据的UID");
        for (const auto& [id, record] : manager.ProductUserDatas()) {
            if (record.productId != row.id) continue;
            this->uid = id;
            break;
        }
    }
    if (const auto* item = ItemConfigMgr::Instance().dicGameItem.Find(row.itemId))
        GameItem = manager.GetItem(item);
    else
        CLog::Error(Format("当前商品的道具id不存在 商品id: {0} 道具Id: {1}", row.id, row.itemId));
}

ProductBuyType GameProductBase::Given(ProductBuyType buyType) const {
    if (buyType != ProductBuyType::None) return buyType;
    CLog::Warning("未传入购买类型，默认使用老版本商品配置表的getType字段");
    return static_cast<ProductBuyType>(ProductConfig.getType);
}

bool GameProductBase::CheckOrder(int units, ProductBuyType buyType, int costItemId) {
    if (!GameItem || units <= 0 || ProductCount <= 0) return false;
    buyType = Given(buyType);
    const std::vector<int> ways = ProductConfig.BuyTypes();
    if (std::find(ways.begin(), ways.end(), static_cast<int>(buyType)) == ways.end()) {
        CLog::Error(Format("商品没有{0}获取方式 商品id:{1} ", buyType, ProductConfig.id));
        return false;
    }
    auto& manager = GlobalItemManager::Instance();
    const ProductUserData record = manager.GetOrCreateProductUserData(uid, ProductConfig.id);
    if (units > record.GetCanBuyCounts(buyType, costItemId)) return false;
    if (buyType != ProductBuyType::ItemExchange) return true;
    const auto price = record.PriceOf(costItemId, units);
    if (!price) {
        CLog::Error("A product has no sound price in that item, and isn't sold", ProductConfig.id, costItemId);
        return false;
    }
    return manager.CheckItemCount(costItemId, ProductPrices::Times(*price, ProductCount));
}

void GameProductBase::Buy(int storeId, std::function<void(int)> done, int units, ProductBuyType buyType,
                          int costItemId) {
    buyType = Given(buyType);
    if (CheckOrder(units, buyType, costItemId))
        GlobalItemManager::Instance().BuyProduct(*this, buyType, storeId, done, units, costItemId);
}

}  // namespace CommonGameModule
