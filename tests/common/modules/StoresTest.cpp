#include "common/stores/StoreActivity.h"
#include "common/stores/StoreMsg.h"
#include "tests/common/modules/SharedGame.h"

namespace CommonGameModule::Activity::Store {
namespace {

using testing::ElementsAre;
using testing::UnorderedElementsAre;

struct StoresTest : SharedGame {
    static constexpr int Shelf = 2800101, Coin = 1000;

    static StoreActivity& Stores() { return *ActivityControl::I().GetActivity<StoreActivity>(ActivityID::Store); }
    static std::vector<int> Offers() {
        std::vector<int> ids;
        for (const auto& offer : Stores().storeDic.At(Shelf)->shopDataList) ids.push_back(offer->configId);
        return ids;
    }
    static bool Buys(int product, ProductBuyType type) {
        for (const auto& offer : Stores().storeDic.At(Shelf)->shopDataList) {
            if (offer->configId != product) continue;
            bool bought = false;
            GameProductBase(*offer->Config(), offer->uid)
                .Buy(
                    Shelf, [&](int) { bought = true; }, 1, type);
            return bought;
        }
        return false;
    }
    /// Products from 1 on, each with these columns, and the store's.
    void Table(const std::vector<std::string>& products, const std::string& store) {
        std::string rows;
        for (size_t i = 0; i < products.size(); ++i)
            rows += (i ? ",{" : "{") + products[i] + (products[i].empty() ? "" : ",") +
                    Format(R"("id":{0},"order":{0},"itemId":1004,"itemCount":1,"buyTypeOrder":[3],"freeBuyTimes":1,)",
                           i + 1) +
                    R"("randomWeight":1,"storeID":2800101})";
        tables["GameProductConfig"] = "{\"Datas\":[" + rows + "]}";
        tables["PubStoreConfig"] = R"({"Datas":[{"id":2800101,"refreshPeriod":2,"refreshParams":[0],)" + store + "}]}";
    }
};

TEST_F(StoresTest, AShelfIsRestockedEachDay) {
    Start();
    EXPECT_EQ(Offers().size(), 4u);
    EXPECT_EQ(Offers().front(), 50001) << "the free one is always there";
    EXPECT_TRUE(Buys(50001, ProductBuyType::Free));
    EXPECT_FALSE(Buys(50001, ProductBuyType::Free));
    EXPECT_EQ(Items(Coin), 50);
    EXPECT_EQ(Stat::GameValue(StatisticId::BoughtInStore, {Shelf}), 1);
    const auto offers = Offers();
    Restart();
    EXPECT_EQ(Offers(), offers);
    EXPECT_FALSE(Buys(50001, ProductBuyType::Free));

    int restocked = 0;
    const CommonMsgDispatcher::EventHandler hears([&](const Args&) { ++restocked; });
    CommonMsgDispatcher::AddEventListener(StoreMsg::Restocked, hears);
    GoTo("20270114000001");
    EXPECT_EQ(restocked, 1);
    EXPECT_TRUE(Buys(50001, ProductBuyType::Free));
}

TEST_F(StoresTest, WhatComesOntoAShelf) {
    const struct {
        const char* what;
        std::vector<std::string> products;
        const char* store;
        std::vector<int> offers;
    } cases[] = {
        {"fixed ones, then drawn ones", {"\"fixedTag\":1", "", ""}, "\"capacity\":3", {1, 2, 3}},
        {"fewer products than places", {"", ""}, "\"capacity\":5", {1, 2}},
        {"no room", {"\"fixedTag\":1"}, "\"capacity\":0", {}},
        {"fixed ones first come", {"\"fixedTag\":1", "\"fixedTag\":1", "\"fixedTag\":1"}, "\"capacity\":2", {1, 2}},
        {"in their order", {"\"order\":9", "\"order\":3"}, "\"capacity\":2", {2, 1}},
        {"one of each group", {"\"groupID\":1", "\"groupID\":2", "\"groupID\":3"}, "\"groupID\":[3,1]", {1, 3}},
        {"conditions",
         {R"("refreshType":2,"refreshConditionParam":["10902_1"])",
          R"("refreshType":1,"refreshConditionParam":["10902_2_9"])",
          R"("refreshType":4,"refreshConditionParam":["10008_1000_1"])",
          R"("refreshType":2,"refreshConditionParam":["x"])"},
         "\"capacity\":4",
         {1, 4}},
        {"forced in spite of its condition",
         {R"("fixedTag":1,"forceRefreshTag":1,"refreshType":2,"refreshConditionParam":["10015_99"])",
          R"("fixedTag":1,"refreshType":2,"refreshConditionParam":["10015_99"])"},
         "\"capacity\":4",
         {1}},
    };
    for (const auto& each : cases) {
        Table(each.products, each.store);
        Start();
        EXPECT_EQ(Offers(), each.offers) << each.what;
        Leave();
        std::filesystem::remove_all(folder / "LocalFile");
    }
}

TEST_F(StoresTest, AStoreOfAnotherActivityOpensToo) {
    Table({"", ""}, "\"capacity\":2,\"type\":77");
    tables["PubActivityConfig"] =
        R"({"Datas":[{"id":2800001,"open":1},{"id":77,"open":1},{"id":2800101,"open":1,"parentActivityID":[77]}]})";
    for (int start = 0; start < 2; ++start) {
        Start();
        EXPECT_TRUE(Stores().storeDic.Empty());
        ASSERT_TRUE(Stores().otherDic.Has(Shelf));
        EXPECT_EQ(Stores().otherDic.At(Shelf)->shopDataList.size(), 2u);
        Leave();
    }
}

TEST_F(StoresTest, OffersOnceInALifeStay) {
    Table({"\"buyLimit\":2", "\"Expired\":600", ""}, "\"capacity\":3");
    Start();
    EXPECT_THAT(Offers(), ElementsAre(1, 2, 3));
    EXPECT_TRUE(Buys(1, ProductBuyType::Free));
    GoTo("20270113101100");
    EXPECT_THAT(Offers(), ElementsAre(1, 3)) << "one has expired";
    GoTo("20270114000001");
    EXPECT_THAT(Offers(), ElementsAre(1, 2, 3));
    EXPECT_FALSE(Buys(1, ProductBuyType::Free));
    EXPECT_TRUE(Buys(3, ProductBuyType::Free));

    tables["GameProductConfig"] = "";
    GoTo("20270115100000");
    Restart();
    tables.erase("GameProductConfig");
    Table({"\"buyLimit\":2", "\"Expired\":600", ""}, "\"capacity\":3");
    Restart();
    EXPECT_FALSE(Buys(1, ProductBuyType::Free)) << "a table that was missing gives no second one";
}

TEST_F(StoresTest, AClockThatTurnsGivesNothingTwice) {
    Start();
    EXPECT_TRUE(Buys(50001, ProductBuyType::Free));
    GoTo("20270301100000");  // weeks ahead
    EXPECT_TRUE(Buys(50001, ProductBuyType::Free));
    GoTo("20270113120000");  // and back
    EXPECT_FALSE(Buys(50001, ProductBuyType::Free));
    GoTo("20270114000001");
    EXPECT_TRUE(Buys(50001, ProductBuyType::Free)) << "the days go on";
}

}  // namespace
}  // namespace CommonGameModule::Activity::Store
