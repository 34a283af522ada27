// Which tubes an endless run brings, and that they can be taken back.
#include <gtest/gtest.h>

#include <random>

#include "framework/tools/RandomHelper.h"
#include "games/watersort/board/BoardRules.h"
#include "games/watersort/endless/EndlessRun.h"

namespace DrombPuzzle {
namespace {

class EndlessRunTest : public testing::Test {
protected:
    EndlessRunTest() {
        Log::SetEcho(false);
        Put(1, {"1/2/3/1", "2/3/1/2", "3/1/2/3", "#"});
        Put(2, {"4/5/4/5", "5/4/5/4", "#", "#"});
        Put(3, {"6/7/6/7", "7/6/7/6", "#", "#"});
        Put(4, {"1/1/2/2/2", "2/2/1/1/1", "#"}, 5);
        run.SetLevels(levels, {levels.Find(1)});
        run.chances = {.startMaskLevel = 3, .startFifLevel = 100};
    }
    void Put(int id, std::vector<std::string> tubes, int kind = 0) {
        LevelConfig level;
        level.id = id;
        level.waters = std::move(tubes);
        level.Difficult = kind;
        level.cupWaterNum = kind == 5 ? 5 : 4;
        levels.Add(id, std::move(level));
    }
    EndlessRun::Levels levels;
    EndlessRun run;
};

TEST_F(EndlessRunTest, TheNextTubeHelps) {
    run.data.nextLevelDatas = {"3/1/2/2", "4/4/1"};
    using Open = EndlessRun::OpenTube;
    EXPECT_EQ(run.GetNextLevelData({{1, 2}, {2, 1}}), "4/4/1") << "two of kind 2 have no room anywhere";
    EXPECT_EQ(run.curCupWaterNum, 3);
    run.data.nextLevelDatas = {"3/1/2/2", "4/4/1"};
    EXPECT_EQ(run.GetNextLevelData({{1, 2}, Open{}}), "3/1/2/2") << "an empty tube takes any";
    run.data.nextLevelDatas = {"3/1/2/2", "4/4/1"};
    EXPECT_EQ(run.GetNextLevelData({{5, 3}}), "3/1/2/2") << "nothing fits: in their order";
}

/// Forward and back over several levels, as a player goes who takes pours back.
TEST_F(EndlessRunTest, WhatWasGivenGoesBack) {
    ASSERT_EQ(run.PickNextLevel()->id, 1) << "one of the first levels begins";
    std::vector<std::pair<EndlessLevelData, std::string>> given;
    std::minstd_rand dice(3);
    for (int i = 0; i < 200; ++i) {
        if (!given.empty() && dice() % 5 < 2) {
            const auto [before, tube] = given.back();
            given.pop_back();
            run.RevocaData(tube);
            EXPECT_EQ(run.data.curVirtualLevelIndex, before.curVirtualLevelIndex);
            EXPECT_EQ(run.data.curUseLevelIndex, before.curUseLevelIndex);
            auto now = run.data.nextLevelDatas, then = before.nextLevelDatas;
            std::sort(now.begin(), now.end()), std::sort(then.begin(), then.end());
            EXPECT_EQ(now, then);
        } else {
            const EndlessLevelData before = run.data;
            given.emplace_back(before, run.GetNextLevelData({{1, 1}}));
            ASSERT_NE(given.back().second, "#");
            if (run.data.curVirtualLevelIndex == 3) EXPECT_TRUE(run.nextIsMaskModel);
        }
    }
    // each level brings whole colours
    std::map<int, int> layers;
    for (const auto& [before, tube] : given)
        for (const int colour : ReadTube(tube)) ++layers[colour];
    for (const std::string& tube : run.data.nextLevelDatas)
        for (const int colour : ReadTube(tube)) ++layers[colour];
    for (const auto& [colour, count] : layers) EXPECT_EQ(count % 4, 0) << colour;
}

TEST_F(EndlessRunTest, DamagedRecordsGoOn) {
    run.data.curUseLevels = {99, 98};  // a table of another version
    run.data.curUseLevelIndex = 97;
    EXPECT_TRUE(run.PickNextLevel());
    EXPECT_NE(run.GetNextLevelData({}), "#");
    run.data.nextLevelDatas = {"x/y", "1"};
    EXPECT_EQ(run.GetNextLevelData({{1, 3}}), "1");
    run.RevocaData("");
    EXPECT_EQ(EndlessRun::ParseLevelRules({"3_7", "x", "4"}),
              (std::vector<std::pair<int, int>>{{3, 7}, {0, 0}, {0, 0}}));
}

}  // namespace
}  // namespace DrombPuzzle
