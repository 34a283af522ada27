#include "common/players/InventedPlayers.h"
#include "engine/base/Random.h"
#include "framework/tools/BigNumExtension.h"
#include "games/packing/data/ConfigMgr.h"
#include "games/packing/ranking/RankControl.h"
#include "games/packing/ranking/RankLists.h"

#include <gtest/gtest.h>

namespace Proj_Sarn {
namespace {

class Ranking : public testing::Test {
protected:
    void SetUp() override {
        ConfigMgr& tables = ConfigMgr::Instance();
        for (int i = 1; i <= 5; ++i) tables.dicAIName[i].en = "Name" + ToText(i);
        for (int i = 1; i <= 12; ++i) {
            CountryConfigConfig& country = tables.dicCountryConfig[i];
            country.id = i;
            country.LangKey = static_cast<int>(CommonGameModule::AINameLangeType::EN);
            country.countryFlagName = "flag" + ToText(i);
            tables.countryRandomList.emplace_back(i, i);
        }
        const auto band = [&](int id, int last, std::vector<int> up, std::vector<int> down) {
            RankSubConfig& row = tables.dicRankSub[id];
            row.areaValue = last, row.randValue = std::move(up), row.randDownValue = std::move(down);
        };
        band(1, 10, {1, 1}, {0, 1});
        band(2, 100, {5, 5}, {5, 5});
        band(3, 1000, {20, 30}, {2, 4});
        tables.newRankSettingConfig.HM_RankGapRag = {1, 3};
        tables.newRankSettingConfig.rankAnimUpMaxNum = 20;
        OrderedMap<int, std::string> units;
        units[3] = "K", units[6] = "M";
        BigNumExtension::SetBigNumSymbol(units);
        Random::I().Seed(7);
    }
    void TearDown() override {
        RankControl::Drop();
        ConfigMgr::Init();
    }
    static int Points(const RankItemData& row) { return ParseInt(row.score).value_or(-1); }
};

TEST_F(Ranking, StepsFollowTheBandOfTheRank) {
    EXPECT_EQ(GetRandomRankUpNum(10), 1);
    EXPECT_EQ(GetRandomRankUpNum(11), 5);
    EXPECT_EQ(GetRandomRankDownNum(11), 0) << "a day's range must have a width";
    for (int i = 0; i < 100; ++i) {
        EXPECT_THAT(GetRandomRankUpNum(5000), testing::AllOf(testing::Ge(20), testing::Le(30)))
            << "behind the last band";
        EXPECT_THAT(GetRandomRankDownNum(500), testing::AllOf(testing::Ge(2), testing::Le(4)));
    }
}

TEST_F(Ranking, ComputerPlayersComeFromManyCountries) {
    for (int count : {1, 7, 40, 200}) {
        const auto players = RandAIInfo(count);
        std::map<std::pair<std::string, std::string>, int> times;
        for (const ComputerPlayer& player : players) {
            EXPECT_THAT(player.countryFlag, testing::AllOf(testing::Ne("flag1"), testing::Ne("flag10")))
                << "these never play";
            ++times[{player.countryFlag, player.name}];
        }
        if (count < 12) EXPECT_EQ(static_cast<int>(players.size()), count);
        if (count <= 40)
            for (const auto& [who, often] : times) EXPECT_EQ(often, 1) << who.first << " " << who.second;
    }
}

/// From the top row down: ranks without a gap, scores that never rise, and the player among them.
TEST_F(Ranking, AStillListKeepsItsLength) {
    for (int rank : {1, 2, 3, 50})
        for (int points : {0, 3, 900}) {
            const StaticRank list(rank, points * 100, 3, 6);  // more rows than there are gaps
            ASSERT_EQ(list.rows.size(), 10u);
            EXPECT_EQ(list.rows.front().rankIndex, std::max(rank - 3, 1));
            for (size_t i = 0; i < list.rows.size(); ++i) {
                const RankItemData& row = list.rows[i];
                EXPECT_EQ(row.isPlayer, row.rankIndex == rank);
                if (row.isPlayer) EXPECT_EQ(Points(row), points);
                if (i == 0) continue;
                EXPECT_EQ(row.rankIndex, list.rows[i - 1].rankIndex + 1);
                EXPECT_LE(Points(row), Points(list.rows[i - 1]));
            }
        }
}

/// From the bottom row up, whatever the rise: the old place, those that were overtaken, the new place.
TEST_F(Ranking, ARisingListLeadsToTheNewPlace) {
    for (int rise : {1, 2, 5, 21, 22, 300})
        for (int rank : {1, 2, 4, 900})
            for (int gained : {1, 3}) {
                const int above = std::min(rank - 1, 3), last = rank + rise;
                const DymicRank list(rank, 40'00, {last, (40 - gained) * 100, gained}, 5, 3, above);
                const auto at = [&](int i) { return list.rows.at(static_cast<size_t>(i)); };
                SCOPED_TRACE(Format("from {0} to {1} with {2}", last, rank, gained));
                EXPECT_TRUE(at(list.playerRow).isPlayer);
                EXPECT_EQ(at(list.playerRow).rankIndex, last);
                EXPECT_EQ(at(list.displacedRow).rankIndex, rank);
                EXPECT_LE(Points(at(list.displacedRow)), 40) << "who has more isn't overtaken";
                EXPECT_EQ(static_cast<int>(list.rows.size()) - 1 - list.displacedRow, above);
                EXPECT_GE(list.rows.size(), 7u) << "enough to fill the screen";
                for (size_t i = 1; i < list.rows.size(); ++i) {
                    const int step = list.rows[i - 1].rankIndex - list.rows[i].rankIndex;
                    if (rise <= 21) EXPECT_EQ(step, 1);
                    EXPECT_GE(step, 1);
                }
            }
}

TEST_F(Ranking, AnExactScoreOutlivesTheApp) {
    RankManager manager;
    manager.UpdateDataCallBack(R"({"playerCurRank": 12, "curPlayerScore": "123456789012345678901234567890"})");
    EXPECT_EQ(manager.score.ToString(), "123456789012345678901234567890");
    manager.saveLocal = false;
    manager.OnSave();
    EXPECT_EQ(manager.data.curPlayerScore, "123456789012345678901234567890");
    manager.UpdateDataCallBack(R"({"playerCurRank": 0, "curPlayerScore": "12x"})");
    EXPECT_EQ(manager.data.playerCurRank, 1000) << "a new player begins at the end";
    EXPECT_EQ(manager.score, BigInteger());
    EXPECT_LT(manager.data.getDayLimitTimeSpam_Min, manager.data.getDayLimitTimeSpam_Max);
}

}  // namespace
}  // namespace Proj_Sarn
