#pragma once
#include "common/items/ItemBase.h"

namespace CommonGameModule {

/// One offer that the player can take.
///
///     GameProductBase product(*row, offer.uid);
///     product.Buy(storeId, [this](int) { Refresh(); }, 1, ProductBuyType::Ad);
class GameProductBase {
public:
    const GameProductConfig& ProductConfig;
    int uid;                 // of the purchase record
    const int ProductCount;  // units in one purchase
    ItemPtr GameItem;        // what it gives; null, and not for sale, for an item without a row

    /// Without a uid it takes the first record of that product.
    explicit GameProductBase(const GameProductConfig& row, int uid = 0, int productCount = 1);
    virtual ~GameProductBase() = default;

    /// Whether it can be bought now: offered in that way, not used up, and the price is there.
    virtual bool CheckOrder(int units, ProductBuyType buyType, int costItemId);
    /// Takes the price, gives the item and calls `done` with the store's id. Does nothing when it can't be bought.
    virtual void Buy(int storeId, std::function<void(int)> done = {}, int units = 1,
                     ProductBuyType buyType = ProductBuyType::None, int costItemId = 0);

private:
    /// None stands for the row's own way.
    ProductBuyType Given(ProductBuyType buyType) const;
};

}  // namespace CommonGameModule
