#include <random>
#include "engine/base/Random.h"

#include "games/watersort/board/Reshuffle.h"
#include "games/watersort/board/SortSearch.h"
#include "tests/games/watersort/board/BoardFixture.h"

#include <gtest/gtest.h>

namespace DrombPuzzle {
namespace {

constexpr PushWaterType Normal = PushWaterType::NormalPush, Tap = PushWaterType::TapPush;

TEST(BoardRules, Runs) {
    struct Case {
        Tube tube;
        int top, bottom, topColour, bottomColour;
        bool pure, full;
    };
    for (const Case& c : {Case{{}, 0, 0, 0, 0, true, false}, Case{{5}, 1, 1, 5, 5, true, false},
                          Case{{1, 2, 2, 2}, 3, 1, 2, 1, false, false}, Case{{4, 4, 4, 4}, 4, 4, 4, 4, true, true},
                          Case{{4, 4, 4}, 3, 3, 4, 4, true, false}, Case{{1, 2, 1, 1}, 2, 1, 1, 1, false, false}}) {
        SCOPED_TRACE(TubeText(c.tube));
        EXPECT_EQ(RunLength(c.tube), c.top);
        EXPECT_EQ(RunLength(c.tube, false), c.bottom);
        EXPECT_EQ(RunColour(c.tube), c.topColour);
        EXPECT_EQ(RunColour(c.tube, false), c.bottomColour);
        EXPECT_EQ(IsPure(c.tube), c.pure);
        EXPECT_EQ(IsFullOneColour(c.tube, 4), c.full);
    }
    EXPECT_TRUE(IsSorted({{2, 2, 2, 2}, {}, {3, 3, 3, 3}}, 4));
    EXPECT_FALSE(IsSorted({{2, 2, 2}, {2}}, 4));
    EXPECT_EQ(MixedTubes({{1, 2}, {1}, {}, {2, 2, 1}}), 2);
}

TEST(BoardRules, PoursWorthAHint) {
    struct Case {
        const char* shows;
        Tube from, to;
        PushWaterType type;
        bool allowed;
    };
    for (const Case& c :
         {Case{"into an empty tube", {1, 2}, {}, Normal, true}, Case{"out of an empty tube", {}, {}, Normal, false},
          Case{"the run fits", {1, 2, 2}, {1, 2}, Normal, true},
          Case{"the run doesn't fit", {2, 2}, {1, 1, 2}, Normal, false},
          Case{"a pure target takes what fits", {1, 2, 2}, {2, 2, 2}, Normal, true},
          Case{"another colour", {1}, {2}, Normal, false}, Case{"a full target", {1}, {1, 1, 1, 1}, Normal, false},
          Case{"the faucet looks at the bottom", {2, 1}, {3, 2}, Tap, true},
          Case{"the faucet doesn't look at the top", {1, 2}, {3, 2}, Tap, false}})
        EXPECT_EQ(CanPour(c.from, c.to, 4, c.type), c.allowed) << c.shows;
}

TEST(BoardRules, PoursAndTheirReverse) {
    struct Case {
        const char* shows;
        Tubes before;
        Pour pour;
        Tubes after;  // none: refused
    };
    for (const Case& c : {Case{"from the top", {{1, 4, 4}, {4}}, {0, 1, 2, 4, Normal}, {{1}, {4, 4, 4}}},
                          Case{"from the bottom", {{1, 4, 4}, {1}}, {0, 1, 1, 1, Tap}, {{4, 4}, {1, 1}}},
                          Case{"more layers than there are", {{4}, {4}}, {0, 1, 2, 4, Normal}, {}},
                          Case{"another colour than recorded", {{3}, {4}}, {0, 1, 1, 4, Normal}, {}},
                          Case{"out of an empty tube", {{}, {4}}, {0, 1, 1, 4, Normal}, {}},
                          Case{"onto itself", {{4}, {4}}, {0, 0, 1, 4, Normal}, {}},
                          Case{"a tube that isn't there", {{4}, {4}}, {0, 2, 1, 4, Normal}, {}},
                          Case{"a tube below the first", {{4}, {4}}, {-1, 0, 1, 4, Normal}, {}}}) {
        SCOPED_TRACE(c.shows);
        Tubes board = c.before;
        EXPECT_EQ(Apply(board, c.pour), !c.after.empty());
        EXPECT_EQ(board, c.after.empty() ? c.before : c.after);
        if (c.after.empty()) continue;
        EXPECT_TRUE(TakeBack(board, c.pour));
        EXPECT_EQ(board, c.before);
    }
    Tubes board{{1}, {}};
    EXPECT_FALSE(TakeBack(board, {0, 1, 1, 1, Normal})) << "the target lacks the layer";
    EXPECT_EQ(board, (Tubes{{1}, {}}));
}

TEST(BoardRules, LevelStrings) {
    for (const auto& [text, tube] : std::vector<std::pair<const char*, Tube>>{
             {"3/3/5", {3, 3, 5}}, {"#", {}}, {"", {}}, {"12", {12}}, {"1/x/2", {1, 2}}})
        EXPECT_EQ(ReadTube(text), tube) << text;
    EXPECT_EQ(TubeText({3, 3, 5}), "3/3/5");
    EXPECT_EQ(TubeText({}), "#");
}

TEST(Reshuffle, LongRunsAreBroken) {
    for (const auto& [before, after] :
         std::vector<std::pair<std::vector<int>, std::vector<int>>>{{{1, 1, 1, 1, 2, 3}, {1, 1, 2, 1, 1, 3}},
                                                                    {{1, 1, 1, 2}, {1, 1, 1, 2}},
                                                                    {{1, 1, 1}, {1, 1, 1}},
                                                                    {{}, {}}}) {
        std::vector<int> colours = before;
        BreakLongRuns(colours);
        EXPECT_EQ(colours, after);
    }
}

TEST(Reshuffle, KeepsSortedTubesAndEveryLayer) {
    const Tubes board{{1, 1}, {2, 2, 2, 2}, {3, 4, 3, 4}, {4, 3}, {5}, {}};
    const Tubes dealt = Reshuffle(board, std::vector<int>(board.size(), 4),
                                  [](auto& colours) { std::reverse(colours.begin(), colours.end()); });
    EXPECT_EQ(dealt, (Tubes{{1, 1}, {2, 2, 2, 2}, {5, 3, 4, 4}, {3, 4}, {3}, {}}));
}

TEST(Reshuffle, WithOneEmptyTubeTheLevelCanStillBeWon) {
    const Tubes few{{4, 6, 6, 10}, {10, 4, 4, 6}, {6, 9, 9, 9}, {4, 10, 10, 9}, {}};
    const Tubes many{{9, 9, 7, 9},
                     {7, 5, 10, 11},
                     {8, 8, 3, 2},
                     {11, 6, 7, 9},
                     {6, 10, 8, 3},
                     {4, 4, 5, 4},
                     {5, 7, 11, 10},
                     {2, 2, 6, 8},
                     {10, 3, 5, 4},
                     {3, 11, 2, 6},
                     {}};
    std::minstd_rand dice(1);
    const auto shuffle = [&](std::vector<int>& colours) { std::shuffle(colours.begin(), colours.end(), dice); };
    for (const Tubes& board : {few, many})
        for (int round = 0; round < 30; ++round) {
            SortSearch search(ReshuffleToSolvable(board, std::vector<int>(board.size(), 4), shuffle), 4);
            while (!search.Run(100'000)) {}
            EXPECT_TRUE(search.Found()) << board.size() << " tubes, round " << round;
        }
}

TEST(Reshuffle, AlwaysLeavesAPourWhereOneIsPossible) {
    Random random(7);
    const auto shuffle = [&](std::vector<int>& colours) {
        std::shuffle(colours.begin(), colours.end(), std::mt19937_64(random.Next()));
    };
    int dead = 0;
    for (int round = 0; round < 2000; ++round) {
        const int capacity = random.Range(4, 5), colours = random.Range(3, 12);
        std::vector<int> layers;
        for (int colour = 1; colour <= colours; ++colour)
            layers.insert(layers.end(), static_cast<size_t>(capacity), colour);
        shuffle(layers);
        // full tubes, and the last colour's layers over one tube more: room for one layer, and no empty tube
        Tubes board;
        for (size_t at = 0; at < layers.size(); at += static_cast<size_t>(capacity))
            board.emplace_back(layers.begin() + static_cast<long>(at),
                               layers.begin() + static_cast<long>(at) + capacity);
        board.push_back({board.back().back()});
        board[board.size() - 2].pop_back();
        const std::vector<int> capacities(board.size(), capacity);
        const Tubes dealt = Reshuffle(board, capacities, shuffle);
        ASSERT_EQ(LayersByColour(dealt), LayersByColour(board));
        bool pour = false;
        for (size_t from = 0; from < dealt.size(); ++from) {
            ASSERT_EQ(dealt[from].size(), board[from].size());
            for (size_t to = 0; to < dealt.size(); ++to)
                pour |= from != to && CanPour(dealt[from], dealt[to], capacity);
        }
        dead += !pour;
    }
    EXPECT_EQ(dead, 0);
}

}  // namespace
}  // namespace DrombPuzzle
