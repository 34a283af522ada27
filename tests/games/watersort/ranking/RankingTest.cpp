// Players that the ranking makes up.
#include "games/watersort/ranking/DymicRankInfo.h"

#include <gtest/gtest.h>

#include "framework/tools/BigNumExtension.h"
#include "games/watersort/data/ConfigMgr.h"

using namespace DrombPuzzle;

namespace {

struct WaterSortRanks : testing::Test {
    static void SetUpTestSuite() { BigNumExtension::SetBigNumSymbol({{3, "K"}, {6, "M"}}); }
};

int Points(const RankItemData& row) { return std::stoi(row.score); }

TEST_F(WaterSortRanks, StandAroundThePlayer) {
    struct {
        int rank, last, first;
    } cases[] = {{500, 506, 497}, {2, 10, 1}, {1, 10, 1}, {4, 10, 1}};
    for (const auto& [rank, last, first] : cases) {
        SCOPED_TRACE(rank);
        RankItemData player;
        player.rankIndex = rank;
        player.isPlayer = true;
        player.score = "100";
        const auto rows = DymicRankInfo(5, 40, 100).InitRandomRankInfo(10, player, 100 * 100, 4);
        ASSERT_EQ(rows.size(), 10u);
        EXPECT_EQ(rows.front().rankIndex, last);
        EXPECT_EQ(rows.back().rankIndex, first);
        for (size_t i = 1; i < rows.size(); ++i) {
            EXPECT_EQ(rows[i].rankIndex, rows[i - 1].rankIndex - 1);
            EXPECT_GE(Points(rows[i]), Points(rows[i - 1]));
        }
        EXPECT_GE(Points(rows.front()), 0);
    }
}

TEST_F(WaterSortRanks, ARisePassesThoseBetween) {
    const auto ranks = [](int from, int to, int most = 100) {
        std::vector<int> all;
        for (const RankItemData& row :
             DymicRankInfo(5, 40, most).InitRandomRankInfo(5, from, 1000 * 100, to, 1060 * 100))
            all.push_back(row.rankIndex);
        return all;
    };
    EXPECT_EQ(ranks(50, 40), (std::vector{52, 51, 50, 49, 48, 47, 46, 45, 44, 43, 42, 41, 40, 39, 38}));
    EXPECT_EQ(ranks(50, 10, 3), (std::vector{52, 51, 50, 49, 48, 12, 11, 10, 9, 8}));
    EXPECT_EQ(ranks(50, 50), (std::vector{52, 51, 50, 49, 48}));
    EXPECT_EQ(ranks(6, 1), (std::vector{8, 7, 6, 5, 4, 3, 2, 1}));
    EXPECT_EQ(ranks(1, 1), (std::vector{5, 4, 3, 2, 1}));
}

TEST_F(WaterSortRanks, NobodyBearsATakenName) {
    ConfigMgr& tables = ConfigMgr::Instance();
    std::vector<AINameConfig> people(30);
    for (size_t i = 0; i < people.size(); ++i) {
        people[i].en = i % 3 ? "Somebody" + std::to_string(i) : "Ann";
        tables.dicAIName_M.Put(static_cast<int>(i), &people[i]);
    }
    for (int draw = 0; draw < 20; ++draw)
        for (const RankItemData& row :
             DymicRankInfo(5, 40, 100).InitRandomRankInfo(5, 50, 1000 * 100, 40, 1060 * 100, {"Ann"}))
            EXPECT_NE(row.name, "Ann");
    ConfigMgr::Init();
}

}  // namespace
