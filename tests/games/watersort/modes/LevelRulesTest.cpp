#include "games/watersort/modes/LevelRules.h"

#include "engine/base/Texts.h"
#include "engine/device/Files.h"
#include "games/watersort/board/SortSearch.h"
#include "games/watersort/modes/LevelControl.h"
#include "games/watersort/path/NormalLevelControl.h"
#include "tests/games/watersort/data/GameTables.h"

#include <gtest/gtest.h>

namespace DrombPuzzle {
namespace {

TEST(LevelRules, LevelsPastTheTableGoRound) {
    struct Case {
        int level, rows, start, row, cycle;
    };
    for (const Case& c :
         {Case{1, 100, 51, 1, 0}, Case{100, 100, 51, 100, 0}, Case{101, 100, 51, 51, 1}, Case{149, 100, 51, 99, 1},
          Case{150, 100, 51, 100, 2}, Case{151, 100, 51, 51, 2}, Case{200, 100, 51, 100, 3},
          Case{101, 100, 100, 100, 2}, Case{500, 100, 101, 100, 0}, Case{500, 100, 150, 100, 0},  // no cycle at all
          Case{INT_MAX, 100, 1, 47, 21474836}, Case{INT_MAX, 100, INT_MIN, 1, 1},  // numbers of a damaged table
          Case{0, 100, 51, 1, 0}, Case{-3, 100, 51, 1, 0}, Case{5, 0, 51, 1, 0}}) {
        EXPECT_EQ(CycleRow(c.level, c.rows, c.start), c.row) << c.level << " of " << c.rows << " from " << c.start;
        EXPECT_EQ(CycleNumber(c.level, c.rows, c.start), c.cycle) << c.level << " of " << c.rows << " from " << c.start;
    }
}

LevelConfig Row(int id, std::vector<std::string> waters, int capacity = 4, std::vector<int> cups = {3}) {
    LevelConfig row;
    row.id = id;
    row.cups = std::move(cups);
    row.cupWaterNum = capacity;
    row.waters = std::move(waters);
    return row;
}

TEST(LevelRules, FindsRowsThatNobodyCouldPlay) {
    struct Case {
        const char* shows;
        LevelConfig row;
        bool playable;
    };
    for (const Case& c :
         {Case{"two colours", Row(1, {"1/2/1/2", "2/1/2/1", "#"}), true},
          Case{"the first lesson", Row(1, {"5/5/5", "5"}), true},
          Case{"five layers", Row(1, {"1/1/2/2/1", "2/1/1/2/2", ""}, 5), true},
          Case{"a letter", Row(1, {"1/x/1/2", "2/1/2/1"}), false},
          Case{"a colour below 1", Row(1, {"0/1/1/1", "1"}), false},
          Case{"a colour that the solver can't hold", Row(1, {"100/100/100/100"}), false},
          Case{"too full", Row(1, {"1/1/1/1/1", "1/1/1"}), false},
          Case{"a layer is missing", Row(1, {"1/2/1/2", "2/1/2"}), false},
          Case{"more tubes than places", Row(1, {"1/1", "1/1", "#"}, 4, {2}), false},
          Case{"no capacity", Row(1, {"1/1/1/1"}, 0), false}, Case{"nothing in it", Row(1, {"#", "#"}), false}})
        EXPECT_EQ(LevelFault(c.row).empty(), c.playable) << c.shows << ": " << LevelFault(c.row);
}

TEST(LevelRules, TheNearestPlayableLevelTakesThePlaceOfABrokenOne) {
    LevelTable levels;
    const std::vector<std::string> good{"1/2/1/2", "2/1/2/1", "#"}, bad{"1/2/1/2", "2/1/2"};
    for (int id = 1; id <= 5; ++id) levels.Put(id, Row(id, id == 3 || id == 2 ? bad : good));
    for (const auto& [asked, played] : {std::pair{1, 1}, {2, 1}, {3, 4}, {4, 4}, {5, 5}})
        EXPECT_EQ(NearestPlayable(levels, asked)->id, played) << asked;
    LevelTable broken;
    broken.Put(1, Row(1, bad));
    EXPECT_EQ(NearestPlayable(broken, 1), nullptr);
    EXPECT_EQ(NearestPlayable({}, 1), nullptr);
}

LevelTable Shipped(LevelConfigType file) {
    LevelTable levels;
    const auto text = Files::Read("content/watersort/" + LevelControl::GetLevelConfigABPath(file));
    EXPECT_TRUE(text && ReadLevelTable(*text, levels)) << EnumName(file);
    return levels;
}

/// Of all files: the server, or a table, may choose any.
TEST(LevelRules, EveryLevelThatShipsCanBePlayed) {
    for (int file = 0; EnumHas<LevelConfigType>(file); ++file)
        for (const auto& [id, row] : Shipped(static_cast<LevelConfigType>(file)))
            EXPECT_EQ(LevelFault(row), "") << "level " << id << " of file " << file;
}

/// Foods are played in tubes, too, where the thirteenth looks like the first.
TEST(LevelRules, InTubesEveryKindHasAColourOfItsOwn) {
    const GameTables tables;
    for (int file = 1; file <= static_cast<int>(LevelConfigType::LevelD3Config); ++file)
        for (const auto& [id, row] : Shipped(static_cast<LevelConfigType>(file))) {
            std::set<int> kinds, colours;
            Tubes tubes;
            for (const std::string& text : row.waters) {
                tubes.push_back(ReadTube(text));
                kinds.insert(tubes.back().begin(), tubes.back().end());
                for (int& layer : tubes.back()) layer = NormalLevelControl::I().LevelColorMix(layer);
                colours.insert(tubes.back().begin(), tubes.back().end());
            }
            EXPECT_EQ(colours.size(), kinds.size()) << "level " << id << " of file " << file;
            EXPECT_FALSE(IsSorted(tubes, row.cupWaterNum)) << "level " << id << " of file " << file;
        }
    NormalLevelControl::Drop();
}

/// Plays each one: its colours can be sorted within the moves that it allows.
void ExpectCanBeWon(const LevelTable& levels, int every) {
    for (const auto& [id, row] : levels) {
        if (id % every != 0) continue;
        Tubes tubes;
        for (const std::string& text : row.waters) tubes.push_back(ReadTube(text));
        const size_t moves = static_cast<size_t>(row.greatStepNum + row.comStepNum);
        std::vector<IStep> way;
        for (int width = 20; width <= 2000 && (way.empty() || way.size() > moves); width *= 10)
            way = FindShortWay(tubes, row.cupWaterNum, width);
        EXPECT_FALSE(way.empty()) << id;
        EXPECT_LE(way.size(), moves) << id;
        for (const IStep& step : way) {
            Tube &from = tubes.at(static_cast<size_t>(step.from)), &to = tubes.at(static_cast<size_t>(step.to));
            for (int layers = UsefulPour(tubes, step.from, step.to, row.cupWaterNum); layers > 0; --layers)
                to.push_back(from.back()), from.pop_back();
        }
        EXPECT_TRUE(IsSorted(tubes, row.cupWaterNum)) << id;
    }
}

/// Of the files that only a server or a table chooses, some: their generator has proved them all.
TEST(LevelRules, EveryLevelThatShipsCanBeWon) {
    ExpectCanBeWon(Shipped(LevelConfigType::LevelDConfig), 1);
    for (int file = 1; file <= static_cast<int>(LevelConfigType::LevelD3Config); ++file) {
        SCOPED_TRACE(file);
        const LevelTable levels = Shipped(static_cast<LevelConfigType>(file));
        EXPECT_GE(levels.Count(), 200u);
        ExpectCanBeWon(levels, 23);
    }
}

// A file that can't be read must leave the levels that are there.
TEST(LevelRules, ADamagedLevelFileChangesNothing) {
    LevelTable levels;
    levels.Put(7, Row(7, {"1/1/1/1"}));
    for (const char* text : {"", "no table", "{\"Datas\":[{\"id\":1,", "{\"Datas\":[]}", "{\"Rows\":[{\"id\":1}]}"}) {
        EXPECT_FALSE(ReadLevelTable(text, levels)) << text;
        EXPECT_TRUE(levels.Has(7)) << text;
    }
    EXPECT_TRUE(ReadLevelTable(
        "\xEF\xBB\xBF// levels {\"Datas\":[{\"id\":1,\"cups\":[2]},{\"id\":1,\"cups\":[9]},{\"id\":2}]}", levels));
    EXPECT_EQ(levels.Count(), 2u);
    EXPECT_EQ(levels.At(1).cups, std::vector{2}) << "the first row of a key counts";
}

}  // namespace
}  // namespace DrombPuzzle
