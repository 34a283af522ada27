/*
 * Keeps how often the player bought a product in each way, and works out from its configuration
 * row what may still be bought and at what price. AddHaveBuyCounts enters purchases, and the
 * limits and prices are derived from those counts anew at each call. A cost option is an index
 * shared by the row's parameters, price types and limits and by consumeItemPriceArray, so their
 * orders have to agree. RollPrices fills that array, which PriceOf then reads.
 */
#include "common/items/ProductUserData.h"

#include "common/items/ItemConfigMgr.h"
#include "common/items/ProductPrices.h"
#include "framework/tools/CLog.h"

namespace CommonGameModule {

namespace {

template <class List>
auto* ByKey(List& list, int key) {
    // The pointer leads into the list itself, so it holds only until the list grows or goes away;
    // null when the key isn't there.
    const auto found = std::find_if(list.begin(), list.end(), [key](const auto& each) { return each.key == key; });
    return found == list.end() ? nullptr : &*found;
}

const std::vector<int64_t>& ParamsOf(const GameProductConfig& row, size_t option) {
    static const std::vector<int64_t> none;
    return option < row.costItemPriceParams.size() ? row.costItemPriceParams[option].datas : none;
}

int CostItemOf(const GameProductConfig& row, size_t option) {
    const auto& params = ParamsOf(row, option);
    return params.empty() ? 0 : static_cast<int>(params[0]);
}

/// The first cost option of that item.
std::optional<size_t> OptionOf(const GameProductConfig& row, int costItemId) {
    // An option without parameters is passed over, or the 0 that CostItemOf gives for it could
    // match an item 0. The index found lies within costItemPriceTypes, which PriceOf relies on.
    for (size_t option = 0; option < row.costItemPriceTypes.size(); ++option)
        if (!ParamsOf(row, option).empty() && CostItemOf(row, option) == costItemId) return option;
    return std::nullopt;
}

constexpr int itemExchange = static_cast<int>(ProductBuyType::ItemExchange);

}  // namespace

const GameProductConfig* ProductUserData::Config() const {
    return ItemConfigMgr::Instance().GetGameProductConfig(productId);
}

// --- counts ---

ProductBuyCount ProductUserData::GetHaveBuyCounts(ProductBuyType type) const {
    const auto* found = ByKey(HaveBuyCounts, static_cast<int>(type));
    return found ? *found : ProductBuyCount{};
}

void ProductUserData::AddHaveBuyCounts(ProductBuyType type, int units, int costItemId) {
    auto* way = ByKey(HaveBuyCounts, static_cast<int>(type));
    if (!way) way = &HaveBuyCounts.emplace_back(ProductBuyCount{static_cast<int>(type), 0, {}});
    // Item purchases are counted per cost item alone; the way's own value isn't touched for them,
    // so TotleBuyTimes leaves it out.
    if (type != ProductBuyType::ItemExchange) {
        way->value += units;
        return;
    }
    auto* item = ByKey(way->buyCount, costItemId);
    if (!item) item = &way->buyCount.emplace_back(ItemGetTypeBuyCount{costItemId, 0});
    item->value += units;
}

int ProductUserData::BoughtWith(int costItemId) const {
    // A named copy, since `item` points into it until the return.
    const ProductBuyCount bought = GetHaveBuyCounts(ProductBuyType::ItemExchange);
    const auto* item = ByKey(bought.buyCount, costItemId);
    return item ? item->value : 0;
}

int ProductUserData::GetCanBuyCounts(ProductBuyType type, int costItemId) const {
    const GameProductConfig* row = Config();
    if (!row) return 0;
    int allowed = 0, bought = GetHaveBuyCounts(type).value;
    switch (type) {
        case ProductBuyType::Ad: allowed = row->adsBuyTimes; break;
        case ProductBuyType::Free: allowed = row->freeBuyTimes; break;
        case ProductBuyType::ItemExchange: {
            const auto option = OptionOf(*row, costItemId);
            if (!option || *option >= row->costItemBuyTimesArray.size()) return 0;
            allowed = row->costItemBuyTimesArray[*option];
            bought = BoughtWith(costItemId);
            break;
        }
        default: return 0;
    }
    // A limit of -1 means none, whatever was bought. Otherwise 3 allowed and 1 bought leave 2; the
    // result is negative when more was bought than the row allows.
    return allowed == -1 ? NoLimit : allowed - bought;
}

ProductBuyType ProductUserData::CurrentBuyType(int& costOption) const {
    costOption = 0;
    const GameProductConfig* row = Config();
    if (!row) return ProductBuyType::None;
    for (const int each : row->BuyTypes()) {
        const auto type = static_cast<ProductBuyType>(each);
        const int costItem = each == itemExchange ? CostItemOf(*row, static_cast<size_t>(costOption)) : 0;
        if (GetCanBuyCounts(type, costItem) > 0) return type;
        // Each item entry stands for the next cost option. With an ad way and two item ways, where
        // the ads and the first item are used up, the second item way is returned with costOption
        // 1.
        if (each == itemExchange) ++costOption;
    }
    return ProductBuyType::None;
}

int ProductUserData::TotleBuyTimes() const {
    int total = 0;
    for (const ProductBuyCount& way : HaveBuyCounts) {
        if (way.key != itemExchange) total += way.value;
        for (const ItemGetTypeBuyCount& item : way.buyCount) total += item.value;
    }
    return total;
}

// --- prices ---

std::optional<int64_t> ProductUserData::PriceOf(int costItemId, int units) const {
    const GameProductConfig* row = Config();
    const auto option = row ? OptionOf(*row, costItemId) : std::nullopt;
    if (!option) return std::nullopt;
    const int64_t rolled = *option < consumeItemPriceArray.size() ? consumeItemPriceArray[*option] : -1;
    return ProductPrices::Total(static_cast<PriceType>(row->costItemPriceTypes[*option]), ParamsOf(*row, *option),
                                BoughtWith(costItemId), units, rolled);
}

void ProductUserData::RollPrices() {
    const GameProductConfig* row = Config();
    if (!row) return;
    // Where no price comes out, the former one stays, or 0 for an entry just added, and an error
    // is logged.
    const auto roll = [&](int64_t& price, int type, const std::vector<int64_t>& params, int bought) {
        if (const auto rolled = ProductPrices::Roll(static_cast<PriceType>(type), params, bought))
            price = *rolled;
        else
            CLog::Error(Format("商品表的gettype或priceCalParam字段配置有误，id{0}\r\n{1}\r\n{2}", productId,
                               "a price lacks parameters", ""));
    };
    const std::vector<int> ways = row->BuyTypes();
    // One price for each item way, in the order in which CurrentBuyType counts them.
    consumeItemPriceArray.resize(static_cast<size_t>(std::count(ways.begin(), ways.end(), itemExchange)));
    for (size_t option = 0; option < consumeItemPriceArray.size(); ++option) {
        const int type = option < row->costItemPriceTypes.size() ? row->costItemPriceTypes[option] : -1;
        roll(consumeItemPriceArray[option], type, ParamsOf(*row, option), BoughtWith(CostItemOf(*row, option)));
    }
    // Without parameters the single price is 0; with them it is drawn only when getType is the
    // item exchange, and is otherwise left as it was.
    if (row->priceCalParam.empty())
        consumeItemPrice = 0;
    else if (row->getType == itemExchange)
        roll(consumeItemPrice, row->priceType, row->priceCalParam, haveBuyTimes);
}

}  // namespace CommonGameModule
