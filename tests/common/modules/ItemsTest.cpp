#include "common/items/GameProductBase.h"
#include "common/items/ProductPrices.h"
#include "tests/common/modules/SharedGame.h"

namespace CommonGameModule {
namespace {

using testing::ElementsAre;
constexpr int64_t most = std::numeric_limits<int64_t>::max();

TEST(ProductPricesTest, TotalOfSeveralUnits) {
    const struct {
        const char* what;
        PriceType type;
        std::vector<int64_t> params;
        int bought, units;
        std::optional<int64_t> total;
    } cases[] = {
        {"growing by half", PriceType::GeomProg, {1000, 100, 15000}, 0, 2, 250},
        {"a ratio of 1", PriceType::GeomProg, {1000, 100, 10000}, 5, 3, 300},
        {"more than any player has", PriceType::GeomProg, {1000, 100, 20000}, 100, 2, most},
        {"growing by 5", PriceType::ArithProg, {1000, 10, 5}, 2, 3, 75},
        {"a price past 32 bits", PriceType::EnumSeq, {1000, 5'000'000'000}, 0, 2, 10'000'000'000},
        {"as much as there is", PriceType::ArithProg, {1000, most, most}, 2'000'000'000, 2'000'000'000, most},
        {"a sum past 32 bits", PriceType::ArithProg, {1000, 2'000'000'000, 0}, 0, 9000, 18'000'000'000'000},
        {"falling below nothing", PriceType::ArithProg, {1000, 10, -20}, 0, 3, std::nullopt},
        {"in turn, the last one repeats", PriceType::EnumSeq, {1000, 10, 20, 30}, 2, 3, 90},
        {"in turn, from the first", PriceType::EnumSeq, {1000, 10, 20, 30}, 0, 2, 30},
        {"the price of the period for each", PriceType::RangeRandom, {1000, 5, 9}, 0, 4, 28},
        {"a negative price", PriceType::EnumSeq, {1000, -10}, 0, 1, std::nullopt},
        {"no parameters", PriceType::ArithProg, {1000, 10}, 0, 1, std::nullopt},
        {"an unknown kind without a price", static_cast<PriceType>(9), {}, 0, 1, std::nullopt},
    };
    for (const auto& each : cases)
        EXPECT_EQ(ProductPrices::Total(each.type, each.params, each.bought, each.units, 7), each.total) << each.what;
}

struct ItemsTest : SharedGame {
    static constexpr int Coin = 1000;
    static GlobalItemManager& Manager() { return GlobalItemManager::Instance(); }
    static const GameProductConfig& Row(int id) { return *ItemConfigMgr::Instance().GetGameProductConfig(id); }
    static bool Buys(int product, ProductBuyType type, int units = 1, int costItem = 0) {
        bool bought = false;
        GameProductBase(Row(product), 0)
            .Buy(
                0, [&](int) { bought = true; }, units, type, costItem);
        return bought;
    }
    void SetProducts(const std::string& rows) { tables["GameProductConfig"] = "{\"Datas\":[" + rows + "]}"; }
};

TEST_F(ItemsTest, ChangesAreCountedToldAndReported) {
    Start();
    std::vector<std::string> heard;
    GameFramework::MsgDispatcher::AddEventListener("Item_ItemChange", Delegate<const Args&>([&](const Args& args) {
                                                       heard.push_back(args[0].Text() + ":" + args[1].Text());
                                                   }));
    Phone().calls.clear();
    Manager().AddRewards({{Coin, 5}, {1004, 1}});
    Manager().ExpendReward({{Coin, 7}});
    Manager().SetItem(1005, 3);
    EXPECT_EQ(Items(Coin), -2) << "whoever spends checks before";
    EXPECT_EQ(Items(1005), 3);
    EXPECT_THAT(heard, ElementsAre("1000:5", "1004:1", "1000:-7"));
    EXPECT_THAT(TestItems::got, ElementsAre(RewardData(Coin, 5), RewardData(1004, 1)));
    EXPECT_THAT(TestItems::spent, ElementsAre(RewardData(Coin, 7)));
    EXPECT_EQ(Stat::GameValue(StatisticId::ItemCount, {1005}), 3);
    EXPECT_EQ(Stat::GameValue(StatisticId::ItemsSpent, {Coin}), 7);
    const std::string events = Phone().EventLines();
    EXPECT_THAT(events, testing::HasSubstr("item_get"));
    EXPECT_THAT(events, testing::HasSubstr("item_cost"));

    Give(Coin, most);
    Give(Coin, 100);
    EXPECT_EQ(Items(Coin), most) << "stops at the largest number";
}

TEST_F(ItemsTest, WhatThePlayerHasSurvivesDamagedRecordsAndTables) {
    Start();
    Give(Coin, int64_t{5'000'000'000});
    Give(1004, 2);
    ASSERT_TRUE(Buys(40001, ProductBuyType::Free));
    Restart();
    EXPECT_EQ(Items(Coin), 5'000'000'060);
    EXPECT_FALSE(Buys(40001, ProductBuyType::Free)) << "once a day, also after a restart";

    tables["GameItemConfig"] = "";  // the asset is missing
    Restart();
    tables["GameItemConfig"] = R"({"Datas":[{"id":1000,"type1":1}]})";  // a row is missing
    LogCapture log;
    Restart();
    EXPECT_TRUE(log.Has("item without a row"));
    EXPECT_EQ(Items(1004), 0);
    tables.clear();
    Restart();
    EXPECT_EQ(Items(Coin), 5'000'000'060);
    EXPECT_EQ(Items(1004), 2);

    Leave();
    const auto file = FileOf("TestItems");
    Files::Write(file, "no record");
    Start();
    EXPECT_TRUE(std::filesystem::exists(file.string() + ".bad")) << file;
    Give(Coin, 1);  // the game goes on
    EXPECT_GE(Items(Coin), 1);
}

TEST_F(ItemsTest, ProductsAreBoughtWithinTheirLimits) {
    Start();
    Give(Coin, 500);
    EXPECT_TRUE(Buys(10004, ProductBuyType::ItemExchange, 2, Coin));
    EXPECT_EQ(Items(Coin), 260);
    EXPECT_EQ(Items(1004), 2);

    const struct {
        const char* what;
        int product;
        ProductBuyType type;
        int units, costItem;
        bool bought;
    } cases[] = {
        {"too dear", 10004, ProductBuyType::ItemExchange, 3, Coin, false},
        {"paid with an item that isn't taken", 10004, ProductBuyType::ItemExchange, 1, 1004, false},
        {"a way that isn't offered", 10004, ProductBuyType::Free, 1, 0, false},
        {"no units", 10004, ProductBuyType::ItemExchange, 0, Coin, false},
        {"negative units", 10004, ProductBuyType::ItemExchange, -1, Coin, false},
        {"more than is left of it", 40001, ProductBuyType::Ad, 4, 0, false},
        {"what is left of it", 40001, ProductBuyType::Ad, 3, 0, true},
        {"nothing is left", 40001, ProductBuyType::Ad, 1, 0, false},
    };
    for (const auto& each : cases)
        EXPECT_EQ(Buys(each.product, each.type, each.units, each.costItem), each.bought) << each.what;
    EXPECT_EQ(Items(Coin), 260 + 3 * 60);

    int option = -1;
    ProductUserData record = Manager().GetOrCreateProductUserData(0, 40001);
    EXPECT_EQ(record.CurrentBuyType(option), ProductBuyType::Free);
    EXPECT_EQ(record.TotleBuyTimes(), 3);
    GoTo("20270114000010");
    EXPECT_TRUE(Buys(40001, ProductBuyType::Free)) << "the next day";
    GoTo("20270113120000");
    EXPECT_FALSE(Buys(40001, ProductBuyType::Free)) << "no new day for a clock that is set back";
    SetTime("20270112120000");
    Restart();
    Seconds(2);
    EXPECT_FALSE(Buys(40001, ProductBuyType::Free));
    GoTo("20270113120000");
    EXPECT_TRUE(Buys(40001, ProductBuyType::Free)) << "the days go on";
}

TEST_F(ItemsTest, NoGoodsForWrongPrices) {
    SetProducts(
        R"({"id":1,"itemId":1004,"itemCount":1,"buyTypeOrder":[1],"costItemPriceTypes":[0],"costItemPriceParams":[{"datas":[1000,-50]}],"costItemBuyTimesArray":[-1]},
                   {"id":2,"itemId":1004,"itemCount":1,"buyTypeOrder":[1],"costItemPriceTypes":[1],"costItemPriceParams":[{"datas":[1000]}],"costItemBuyTimesArray":[-1]},
                   {"id":3,"itemId":77,"itemCount":1,"buyTypeOrder":[3],"freeBuyTimes":-1},
                   {"id":4,"itemId":1004,"itemCount":1,"buyTypeOrder":[1],"costItemPriceTypes":[0],"costItemPriceParams":[{"datas":[1000,5000000000]}],"costItemBuyTimesArray":[-1]},
                   {"id":5,"itemId":1004,"itemCount":1,"buyTypeOrder":[3],"freeBuyTimes":1,"buyLimit":3,"refreshPeriod":[0]})");
    Start();
    Give(Coin, 1000);
    LogCapture log;
    for (const int product : {1, 2, 4}) EXPECT_FALSE(Buys(product, ProductBuyType::ItemExchange, 1, Coin)) << product;
    EXPECT_FALSE(Buys(3, ProductBuyType::Free));
    EXPECT_EQ(Items(Coin), 1000);
    EXPECT_EQ(log.Count("no sound price"), 2);
    EXPECT_TRUE(log.Has("当前商品的道具id不存在 商品id: 3 道具Id: 77"));

    EXPECT_TRUE(Buys(5, ProductBuyType::Free));
    Seconds(5);
    EXPECT_FALSE(Buys(5, ProductBuyType::Free)) << "a period of no seconds never begins anew";
    EXPECT_EQ(log.Count("refreshParams为空"), 1) << "said once, not each second";
}

TEST_F(ItemsTest, PeriodsOfProducts) {
    SetProducts(R"({"id":1,"itemId":1004,"itemCount":1,"buyTypeOrder":[3],"freeBuyTimes":1,"buyLimit":0},
                   {"id":2,"itemId":1004,"itemCount":1,"buyTypeOrder":[3],"freeBuyTimes":1,"buyLimit":2},
                   {"id":3,"itemId":1004,"itemCount":1,"buyTypeOrder":[3],"freeBuyTimes":1,"buyLimit":3,"refreshPeriod":[3600]},
                   {"id":4,"itemId":1004,"itemCount":1,"buyTypeOrder":[3],"freeBuyTimes":1,"buyLimit":4,"refreshPeriod":[12,20]},
                   {"id":5,"itemId":1004,"itemCount":1,"buyTypeOrder":[3],"freeBuyTimes":1,"buyLimit":5,"refreshPeriod":[5]})");
    Start();
    const auto buysAll = [] {
        std::vector<int> bought;
        for (int id = 1; id <= 5; ++id)
            if (Buys(id, ProductBuyType::Free)) bought.push_back(id);
        return bought;
    };
    EXPECT_THAT(buysAll(), ElementsAre(1, 2, 3, 4, 5));
    Seconds(2);  // a new record's first period begins with its first check
    buysAll();
    EXPECT_THAT(buysAll(), ElementsAre());
    GoTo("20270113110100");
    EXPECT_THAT(buysAll(), ElementsAre(3));
    GoTo("20270113120100");
    EXPECT_THAT(buysAll(), ElementsAre(3, 4));
    GoTo("20270115000100");
    EXPECT_THAT(buysAll(), ElementsAre(3, 4, 5));
    Manager().UpdateProductBuyLimit(Manager().GetOrCreateProductUserData(0, 1).UID());
    Manager().UpdateProductBuyLimit(Manager().GetOrCreateProductUserData(0, 2).UID());
    EXPECT_THAT(buysAll(), ElementsAre(1)) << "one has no period of its own, the other is offered once in a life";
}

}  // namespace
}  // namespace CommonGameModule
