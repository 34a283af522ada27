#pragma once
#include "framework/data/BaseConfig.h"

namespace CommonGameModule {

using GameFramework::BaseConfig;

/// A cell that holds a list, with room for large prices and counts: one that doesn't fit would read as 0.
struct ListArrayLong {
    std::vector<int64_t> datas;
    FIELDS(datas)
};

/// How a product is paid for.
enum class ProductBuyType : int { None = -1, Ad = 0, ItemExchange = 1, Free = 3 };

/// How a price goes on with the purchases of a period; `ProductPrices.h` has the formulas.
enum class PriceType : int { Fixed = 0, RangeRandom = 1, EnumSeq = 2, EnumRandom = 3, ArithProg = 4, GeomProg = 5 };

/// When the purchases of a product are counted anew.
enum class ProductRestrictType : int {
    None = 0,
    Daily = 1,
    Forever = 2,
    FixedCycle = 3,
    DailyMoment = 4,
    WeekDays = 5
};

/// Currencies of most games. Each game's own table decides.
struct ItemConst {
    static constexpr int ItemId_Gold = 1000;
    static constexpr int ItemId_Diamond = 1001;
};

struct GameItemConfig : BaseConfig {
    int id = 0;
    int type1 = 0;          // 1 currencies and the like, 2 packages; the games' factories read it
    int type2 = 0;          // of packages: 1 opens at once, 2 is opened by the player
    std::string item_game;  // its name in reports
    int paramInt = 0;       // of packages: the package id
    FIELDS(id, type1, type2, item_game, paramInt)
};

/// One line of a package: with a chance of `rewardRandom` in 10000 it pays draws from a reward group.
struct GamePackageConfig : BaseConfig {
    int packageRewardId = 0;
    int packageId = 0;
    int rewardId = 0;
    int rewardRandom = 0;
    int rewardItemCount = 0;
    FIELDS(packageRewardId, packageId, rewardId, rewardRandom, rewardItemCount)
};

/// One possible draw of a reward group.
struct GameRewardConfig : BaseConfig {
    int rewardItemId = 0;
    int rewardId = 0;
    int itemId = 0;
    int itemCountMin = 0, itemCountMax = 0;
    int weight = 0;
    int rewardOrder = 0;
    FIELDS(rewardItemId, rewardId, itemId, itemCountMin, itemCountMax, weight, rewardOrder)
};

struct GameProductConfig : BaseConfig {
    int id = 0;
    std::string icon;
    int itemId = 0;
    int itemCount = 0;
    int getType = 0;                // the only way to buy, in older rows
    std::vector<int> buyTypeOrder;  // ways to buy, the preferred one first; ItemExchange once a cost item
    int adsBuyTimes = 0;            // a period; -1 is no limit, as in all these
    int freeBuyTimes = 0;
    int buyLimit = 0;                // ProductRestrictType
    std::vector<int> refreshPeriod;  // seconds, hours or week days; -1 first: the period never ends
    int buyLimitParam = 0;
    int storeID = 0;
    int groupID = 0;
    int order = 0;
    int fixedTag = 0;  // 1: always on its store's shelf
    int forceRefreshTag = 0;
    int refreshType = 0;
    std::vector<std::string> refreshConditionParam;
    int randomWeight = 0;
    std::vector<int> costItemPriceTypes;             // PriceType, one a cost item
    std::vector<ListArrayLong> costItemPriceParams;  // [cost item, p1, p2 ...]
    int priceType = 0;
    std::vector<int64_t> priceCalParam;
    std::vector<int> costItemBuyTimesArray;
    int Expired = 0;  // seconds on a shelf; 0 is for ever
    FIELDS(id, icon, itemId, itemCount, getType, buyTypeOrder, adsBuyTimes, freeBuyTimes, buyLimit, refreshPeriod,
           buyLimitParam, storeID, groupID, order, fixedTag, forceRefreshTag, refreshType, refreshConditionParam,
           randomWeight, costItemPriceTypes, costItemPriceParams, priceType, priceCalParam, costItemBuyTimesArray,
           Expired)

    /// The ways to buy, also of older rows.
    std::vector<int> BuyTypes() const { return buyTypeOrder.empty() ? std::vector<int>{getType} : buyTypeOrder; }
};

}  // namespace CommonGameModule
