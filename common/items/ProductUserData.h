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

    /// Units bought with that item in this period.
    int BoughtWith(int costItemId) const;

    /// What so many units cost now; none where the product isn't sold for that item, or has no sound price.
    std::optional<int64_t> PriceOf(int costItemId, int units) const;
    int64_t GetConsumeItemPrice(int costItemId, int units) const { return PriceOf(costItemId, units).value_or(0); }
    /// Draws the prices of the period that begins.
    void RollPrices();
};

}  // namespace CommonGameModule
