#pragma once
#include "common/items/ItemConfigRows.h"

namespace CommonGameModule {

/// Units bought with one cost item.
struct ItemGetTypeBuyCount {
    int key = 0;
    int value = 0;
    FIELDS(key, value)
};

/// Units bought in one way; by cost item where they were paid with items.
struct ProductBuyCount {
    int key = 0;  // ProductBuyType
    int value = 0;
    std::vector<ItemGetTypeBuyCount> buyCount;
    FIELDS(key, value, buyCount)
};

/// What the player has bought of a product in the running period, and what it costs now.
struct ProductUserData {
    int m_uniqueId = 0;
    int productId = 0;
    int haveBuyTimes = 0;
    int buyCount = 0;
    std::vector<ProductBuyCount> HaveBuyCounts;
    int lastResetTime = 0;
    int64_t nextRefreshTimeStamp = 0;  // end of the period; 0 before the first
    int64_t consumeItemPrice = 0;
    std::vector<int64_t> consumeItemPriceArray;
    FIELDS(m_uniqueId, productId, haveBuyTimes, buyCount, HaveBuyCounts, lastResetTime, nextRefreshTimeStamp,
           consumeItemPrice, consumeItemPriceArray)

    static constexpr int NoLimit = 9999;

    int UID() const { return m_uniqueId; }
    /// Logs a missing row.
    const GameProductConfig* Config() const;

    ProductBuyCount GetHaveBuyCounts(ProductBuyType type) const;
    void AddHaveBuyCounts(ProductBuyType type, int units, int costItemId);
    /// Units that may still be bought that way in this period.
    int GetCanBuyCounts(ProductBuyType type, int costItemId) const;
    /// The first way to buy that is left, and which of the cost items it is; None when there is nothing left.
    ProductBuyType CurrentBuyType(int& costOption) const;
    int TotleBuyTimes() const;

    /// What so many units cost now; 0 for an item that the product isn't sold for.
    int64_t GetConsumeItemPrice(int costItemId, int units) const;
    /// Draws the prices of the period that begins.
    void RollPrices();
};

}  // namespace CommonGameModule
