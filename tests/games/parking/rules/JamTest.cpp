#include "games/parking/rules/LevelPlan.h"

#include "engine/base/Json.h"
#include "engine/base/Random.h"
#include "framework/data/ConfigRead.h"

#include <gtest/gtest.h>
#include <filesystem>
#include <fstream>
#include <numeric>
#include <sstream>

namespace Proj_Tavik {
namespace {

SceneModelConfig Model(int id, ModelKind kind, int carSize = 0) {
    SceneModelConfig model;
    model.model_id = id, model.model_tp = int(kind), model.car_size = carSize;
    return model;
}

/// Cars as they lie in cells: "x,y" of their far left one, an arrow for where they look, and their length.
Jam BoardOf(std::initializer_list<std::tuple<int, int, char, int>> cars,
            std::initializer_list<std::pair<int, int>> walls = {}) {
    LevelPlan::Models models;
    for (int size : {1, 2, 3}) models.Put(size, Model(size, ModelKind::Car, size));
    models.Put(5, Model(5, ModelKind::Obstacle));
    LevelPlan::Rows rows;
    for (const auto& [x, y, looks, length] : cars) {
        LevelGenerateRuleConfig row;
        row.model_id = length == 3 ? 1 : length == 4 ? 2 : 3;
        row.pos = {x, y};
        row.dir = looks == '>' || looks == '<' ? "right" : "up";
        row.inverse = looks == '<' || looks == 'v';
        rows.push_back(row);
    }
    for (const auto& [x, y] : walls) {
        LevelGenerateRuleConfig row;
        row.model_id = 5;
        row.pos = {x, y};
        rows.push_back(row);
    }
    return LevelPlan::Board(rows, models);
}

TEST(Jam, CarsDriveAsFarAsTheirLaneIsFree) {
    // Two across, one above the other's end: the left one has two cells of room, and none behind it.
    Jam jam = BoardOf({{4, 3, '>', 3}, {9, 2, '^', 4}}, {{3, 4}});
    EXPECT_FLOAT_EQ(jam.Room(0, Jam::Forward), 2);
    EXPECT_FLOAT_EQ(jam.Room(0, Jam::Back), 0) << "a stone behind one of its two cells";
    EXPECT_FALSE(jam.Drive(0, Jam::Forward));
    EXPECT_FLOAT_EQ(jam.Room(0, Jam::Forward), 0);
    EXPECT_FLOAT_EQ(jam.Room(0, Jam::Back), 2);
    EXPECT_TRUE(jam.Drive(1, Jam::Back));
    EXPECT_TRUE(jam.CanLeave(0, Jam::Forward)) << "the other one has left";
}

TEST(Jam, FindsWhoCanLeaveAndWhoMakesRoom) {
    struct Case {
        const char* what;
        Jam jam;
        int leaves;  // car, or -1
        Jam::Way way;
        int helps;
    };
    Case cases[] = {
        {"forward before back", BoardOf({{1, 1, 'v', 3}}), 0, Jam::Forward, -1},
        {"back, past a stone ahead", BoardOf({{1, 4, '^', 3}}, {{1, 1}}), 0, Jam::Back, -1},
        {"nobody", BoardOf({{2, 2, '^', 3}}, {{2, 1}, {3, 5}}), -1, Jam::Forward, -1},
        // The upright one between two stones has room to go down by two; then the other one's lane is free.
        {"one makes room", BoardOf({{4, 3, '<', 3}, {7, 2, '^', 3}}, {{3, 3}, {7, 1}, {8, 8}}), -1, Jam::Forward, 1},
        {"one in the same lane can't", BoardOf({{4, 3, '<', 3}, {8, 3, '>', 3}}, {{3, 3}, {13, 3}}), -1, Jam::Forward,
         -1},
    };
    for (Case& one : cases) {
        const Jam::Move leaves = one.jam.FindLeaving();
        EXPECT_EQ(leaves.car, one.leaves) << one.what;
        if (leaves) EXPECT_EQ(leaves.way, one.way) << one.what;
        const auto before = one.jam.Cars();
        EXPECT_EQ(one.jam.EmptiesWithoutBumps(), one.leaves >= 0) << one.what;
        const Jam::Move helps = one.leaves < 0 ? one.jam.FindHelpful() : Jam::Move();
        EXPECT_EQ(helps.car, one.helps) << one.what;
        for (size_t i = 0; i < before.size(); ++i)
            EXPECT_EQ(one.jam.Cars()[i].middle, before[i].middle) << one.what << ": all stand where they stood";
    }
}

TEST(LevelPlan, RoutesLeaveOutWhatIsNoCell) {
    const std::vector<Vec2> cells{{1, 14}, {6, 14}};
    EXPECT_EQ(LevelPlan::Route("1;14|6;14"), cells);
    EXPECT_EQ(LevelPlan::Route("1;14|x|3;4;5|a;b|6;14|"), cells);
    EXPECT_TRUE(LevelPlan::Route("").empty());
}

const std::string content = "content/parking/";

template <class Row>
std::vector<Row> RowsOf(const std::string& path) {
    std::stringstream text;
    text << std::ifstream(content + path).rdbuf();
    GameFramework::UnSerialization<Row> table;
    EXPECT_TRUE(FromJson(text.view().substr(std::min(text.view().find('{'), text.view().size())), table)) << path;
    return table.Datas;
}

Jam BoardOfLevel(const std::string& file) {
    static const LevelPlan::Models models = [] {
        LevelPlan::Models all;
        for (const auto& model : RowsOf<SceneModelConfig>("data/config/SceneModelConfig.json"))
            all.Put(model.model_id, model);
        return all;
    }();
    return LevelPlan::Board(RowsOf<LevelGenerateRuleConfig>("LevelsAConfig/Config/" + file), models);
}

/// The moves of somebody who looks first; nothing where the board can't be emptied.
std::optional<int> MovesToEmpty(Jam jam) {
    int moves = 0;
    for (size_t left = jam.Cars().size(); left > 0; ++moves) {
        Jam::Move move = jam.FindLeaving();
        if (!move) move = jam.FindHelpful();
        if (!move || moves > int(4 * jam.Cars().size())) return std::nullopt;
        left -= jam.Drive(move.car, move.way);
    }
    return moves;
}

/// Of somebody who swipes any car in any direction.
int MovesAtRandom(Jam jam, engine::Random& random) {
    std::vector<int> left(jam.Cars().size());
    std::iota(left.begin(), left.end(), 0);
    int moves = 0;
    for (; !left.empty() && moves < 1000; ++moves) {
        const auto car = left.begin() + random.Range(0, int(left.size()) - 1);
        if (jam.Drive(*car, random.Chance(0.5f) ? Jam::Forward : Jam::Back)) left.erase(car);
    }
    return moves;
}

/// Every level that the game comes with can be won by its own rules.
TEST(Levels, AllBoardsEmpty) {
    int levels = 0;
    for (const auto& file : std::filesystem::directory_iterator(content + "LevelsAConfig/Config")) {
        EXPECT_TRUE(MovesToEmpty(BoardOfLevel(file.path().filename()))) << file.path().filename();
        ++levels;
    }
    EXPECT_GT(levels, 10);
}

/// Moves are limited early, for who swipes at random and not for who looks.
TEST(Levels, MoveLimitsAskForALook) {
    engine::Random random(uint64_t{1});
    int first = 0;
    for (const LevelConfig& level : RowsOf<LevelConfig>("data/config/LevelConfig.json")) {
        if (level.limit_step == 0) continue;
        if (first == 0) first = level.id;
        const Jam jam = BoardOfLevel(Format("LevelGenerateRule{0}Config.bytes", level.id));
        EXPECT_LE(MovesToEmpty(jam).value_or(1000) + 2, level.limit_step) << level.id;
        int won = 0;
        for (int game = 0; game < 50; ++game) won += MovesAtRandom(jam, random) <= level.limit_step;
        EXPECT_LE(won, 10) << level.id;
    }
    EXPECT_LE(first, 10);
}

}  // namespace
}  // namespace Proj_Tavik
